using System.Xml;

namespace Clv;

/// <summary>A named condition, or a list of conditions that each have a value.</summary>
public class ConditionExpansion
{
    public string condition = "";
    public readonly OrderedDictionary<string, string> subConditions = [];

    public static ConditionExpansion FromXml(XmlElement element)
    {
        var expansion = new ConditionExpansion();
        if (element.SelectSingleNode("subCondition") == null) expansion.condition = element.GetAttribute("condition");
        foreach (XmlElement subCondition in element.SelectNodes("subCondition"))
            expansion.subConditions[subCondition.GetAttribute("condition")] = subCondition.GetAttribute("value");
        return expansion;
    }

    public bool GetBool()
    {
        if (subConditions.Count == 0) return GameStateManager.CheckCondition(condition);
        foreach (var subCondition in subConditions)
            if (GameStateManager.CheckCondition(subCondition.Key)) return true;
        return false;
    }

    /// <summary>Returns the value of the first condition that is met, or "false". A single condition without a value returns "true" or "false".</summary>
    public string GetString()
    {
        if (subConditions.Count == 0) return GetBool() ? "true" : "false";
        foreach (var subCondition in subConditions)
            if (GameStateManager.CheckCondition(subCondition.Key)) return subCondition.Value;
        return "false";
    }
}
