namespace Clv;

/// <summary>Checks that free travel does not break the order of the story: every connection between scenes has a condition, or is listed as open from the start.</summary>
sealed class TravelCheck : IContentCheck
{
    const string List = "OpenWays", Overworld = "Overworld", Underworld = "Underworld";

    /// <summary>Connections without a condition, with their lines in the list.</summary>
    readonly Dictionary<(string from, string to), int> open = [];
    readonly HashSet<(string from, string to)> met = [];

    public TravelCheck()
    {
        var lines = Resources.Find<TextAsset>(List, false)?.text.ReplaceLineEndings("\n").Split('\n') ?? [];
        for (int i = 0; i < lines.Length; i++)
            if (lines[i].Split('#')[0].Split(':') is [var here, var there])
                foreach (string from in Names(here))
                    foreach (string to in Names(there)) open[(from, to)] = i + 1;
    }

    static string[] Names(string side) => side.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    public void CheckScene(string scene, List<string> problems)
    {
        foreach (var written in ContentCheck.Assignments.DistinctBy(setting => setting.Owner))
        {
            if (Way(written.Owner) is not (var to, "")) continue;
            met.Add((scene, to));
            if (!open.ContainsKey((scene, to)))
                problems.Add($"{written.Source}: The connection from \"{scene}\" to \"{to}\" has no condition: add one, or list it in {List}.txt");
        }
    }

    public void CheckAll(List<string> problems)
    {
        foreach (var ((from, to), line) in open)
            if (!met.Contains((from, to))) problems.Add($"{List}.txt:{line}: There is no connection without a condition from \"{from}\" to \"{to}\": remove this entry");
    }

    /// <summary>Returns the destination and the condition of a travel action, and null for anything else.</summary>
    static (string to, string condition)? Way(object owner) => owner switch
    {
        TravelToSceneAction way => (way.destinationSceneName, way.condition),
        SwitchToOverworldAction way => (Overworld, way.condition),
        SwitchToUnderworldAction way => (Underworld, way.condition),
        RadioStation { magic: true } note when Stage.All<Radio>(true).Exists(radio => radio.doMagicRadioStationStuff) => (Radio.MagicStationScene, note.condition),
        _ => null,
    };
}
