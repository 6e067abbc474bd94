using System.Xml;

namespace Clv;

/// <summary>Named groups of conditions. Their state seeds random choices of the story, so that the same events lead to the same choices.</summary>
[Order(-75)]
public class ChaosManager : VexelBehavior
{
    public static ChaosManager main;

    public TextAsset chaosData;
    public readonly Dictionary<string, string[]> conditionGroups = [];

    protected override void Create()
    {
        main = this;
        foreach (XmlElement group in XmlUtils.Parse(chaosData).DocumentElement.SelectNodes("conditionGroup"))
            conditionGroups[group.GetAttribute("name")] = [.. group.ChildNodes.OfType<XmlElement>().SelectMany(ReadConditions)];
    }

    static IEnumerable<string> ReadConditions(XmlElement element) => element.Name switch
    {
        "condition" => [element.InnerText],
        "allValues" => GameStateManager.GetGameVar(element.InnerText).validValues.Select(value => $"{element.InnerText}={value}"),
        _ => [],
    };

    /// <summary>Whether the scene has a group of that name.</summary>
    public static bool HasGroup(string groupName) => main.Exists() && main.conditionGroups.ContainsKey(groupName);
    /// <summary>Returns the state of the group's conditions, as a number.</summary>
    public static int GetGroupInt(string groupName, ChaosRecipe recipe) => ChaosUtils.IntFromRecipe(GetConditions(groupName), recipe);
    public static float GetGroupFloat(string groupName, ChaosRecipe recipe) => ChaosUtils.FloatFromRecipe(GetConditions(groupName), recipe);

    static string[] GetConditions(string name) => main.conditionGroups.TryGetValue(name, out var conditions) ? conditions : throw new KeyNotFoundException($"No condition group '{name}'");
}
