namespace Clv;

/// <summary>Checks that free travel does not break the order of the story: every connection between scenes has a condition, or is listed as open from the start.</summary>
sealed class TravelCheck : IContentCheck
{
    const string ListName = "OpenWays", Overworld = "Overworld", Underworld = "Underworld";

    /// <summary>Connections without a condition, with their lines in the list.</summary>
    readonly Dictionary<(string origin, string destination), int> openConnections = [];
    readonly HashSet<(string origin, string destination)> foundConnections = [];

    public TravelCheck()
    {
        var lines = Resources.Find<TextAsset>(ListName, false)?.Text.ReplaceLineEndings("\n").Split('\n') ?? [];
        for (int i = 0; i < lines.Length; i++)
            if (lines[i].Split('#')[0].Split(':') is [var origins, var destinations])
                foreach (string origin in SplitNames(origins))
                    foreach (string destination in SplitNames(destinations)) openConnections[(origin, destination)] = i + 1;
    }

    static string[] SplitNames(string side) => side.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    public void CheckScene(string scene, List<string> problems)
    {
        foreach (var assignment in ContentCheck.Assignments.DistinctBy(setting => setting.Owner))
        {
            if (GetConnection(assignment.Owner) is not (var destination, "")) continue;
            foundConnections.Add((scene, destination));
            if (!openConnections.ContainsKey((scene, destination)))
                problems.Add($"{assignment.Source}: The connection from \"{scene}\" to \"{destination}\" has no condition: add one, or list it in {ListName}.txt");
        }
    }

    public void CheckAll(List<string> problems)
    {
        foreach (var ((origin, destination), line) in openConnections)
            if (!foundConnections.Contains((origin, destination))) problems.Add($"{ListName}.txt:{line}: There is no connection without a condition from \"{origin}\" to \"{destination}\": remove this entry");
    }

    /// <summary>Returns the destination and the condition of a travel action, and null for anything else.</summary>
    static (string destination, string condition)? GetConnection(object owner) => owner switch
    {
        TravelToSceneAction action => (action.destinationSceneName, action.condition),
        SwitchToOverworldAction action => (Overworld, action.condition),
        SwitchToUnderworldAction action => (Underworld, action.condition),
        RadioStation { magic: true } station when Stage.FindAll<Radio>(true).Exists(radio => radio.doMagicRadioStationStuff) => (Radio.MagicStationScene, station.condition),
        _ => null,
    };
}
