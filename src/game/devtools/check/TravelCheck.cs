namespace Clv;

/// <summary>Checks that free travel does not break the order of the story: every connection between scenes has a condition, or is listed as open from the start.</summary>
sealed class TravelCheck : IContentCheck
{
    const string ListName = "OpenWays", Overworld = "Overworld", Underworld = "Underworld";

    /// <summary>Connections without a condition, with their lines in the list.</summary>
    readonly Dictionary<(string from, string to), int> openConnections = [];
    readonly HashSet<(string from, string to)> foundConnections = [];

    public TravelCheck()
    {
        var lines = Resources.Find<TextAsset>(ListName, false)?.text.ReplaceLineEndings("\n").Split('\n') ?? [];
        for (int i = 0; i < lines.Length; i++)
            if (lines[i].Split('#')[0].Split(':') is [var origins, var destinations])
                foreach (string from in SplitNames(origins))
                    foreach (string to in SplitNames(destinations)) openConnections[(from, to)] = i + 1;
    }

    static string[] SplitNames(string side) => side.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    public void CheckScene(string scene, List<string> problems)
    {
        foreach (var assignment in ContentCheck.Assignments.DistinctBy(setting => setting.Owner))
        {
            if (GetConnection(assignment.Owner) is not (var to, "")) continue;
            foundConnections.Add((scene, to));
            if (!openConnections.ContainsKey((scene, to)))
                problems.Add($"{assignment.Source}: The connection from \"{scene}\" to \"{to}\" has no condition: add one, or list it in {ListName}.txt");
        }
    }

    public void CheckAll(List<string> problems)
    {
        foreach (var ((from, to), line) in openConnections)
            if (!foundConnections.Contains((from, to))) problems.Add($"{ListName}.txt:{line}: There is no connection without a condition from \"{from}\" to \"{to}\": remove this entry");
    }

    /// <summary>Returns the destination and the condition of a travel action, and null for anything else.</summary>
    static (string to, string condition)? GetConnection(object owner) => owner switch
    {
        TravelToSceneAction action => (action.destinationSceneName, action.condition),
        SwitchToOverworldAction action => (Overworld, action.condition),
        SwitchToUnderworldAction action => (Underworld, action.condition),
        RadioStation { magic: true } station when Stage.FindAll<Radio>(true).Exists(radio => radio.doMagicRadioStationStuff) => (Radio.MagicStationScene, station.condition),
        _ => null,
    };
}
