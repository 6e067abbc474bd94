namespace Clv;

/// <summary>Groups of conditions whose pattern seeds the game's choices: the same story chooses the same.</summary>
[Order(-75)]
public class ChaosManager : VexelBehavior
{
    public static ChaosManager main;

    public TextAsset chaosData;
    public readonly Dictionary<string, List<string>> conditionGroups = [];

    public static bool HasGroup(string groupName) => main.conditionGroups.ContainsKey(groupName);
}
