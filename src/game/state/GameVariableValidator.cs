using System.Xml;

namespace Clv;

/// <summary>Finds misspelt variables in conditions before anybody plays. Used on all content by the tests.</summary>
public static class GameVariableValidator
{
    public class BadGameVarException(string message) : Exception(message);

    static readonly string[] comparisons = ["<", ">", "[lt]", "[gt]"];
    static Dictionary<string, List<string>> gameVariables;
    static HashSet<string> otherValidNames;

    /// <summary>Declared variables with the values they may have, and every other name that a condition may hold.</summary>
    public static void LoadGameVariables()
    {
        gameVariables = new SaveGame("", "", 0).gameVariables.ToDictionary(v => v.Key, v => v.Value.validValues);
        otherValidNames = ["true", "false", .. Names("ConditionGroups"), .. Names("ConditionExpansions")];
    }

    static IEnumerable<string> Names(string document)
    {
        var xml = new XmlDocument();
        xml.LoadXml(Resources.Find<TextAsset>(document).text);
        return xml.DocumentElement.ChildNodes.OfType<XmlElement>().Select(e => e.GetAttribute("name"));
    }

    public static void AssertValidGameVariables(string condition, string blame, string currentActName)
    {
        if (gameVariables == null) LoadGameVariables();
        if (string.IsNullOrEmpty(condition)) return;
        if (!condition.Contains('(') && condition.Contains('|') && condition.Contains('+'))
            throw new BadGameVarException($"Mixing '+' and '|' in individual conditions: '{condition}' from '{blame}'");
        condition = condition.Replace("(", "").Replace(")", "").Replace("!", "");
        foreach (char joint in "+|")
            if (condition.Contains(joint))
            {
                foreach (string part in condition.Split(joint)) AssertValidGameVariables(part, blame, currentActName);
                return;
            }
        // What a variable is compared with may be anything.
        foreach (string comparison in comparisons) condition = condition.Split(comparison)[0];
        if (condition.Split('=') is [var left, var right, ..])
        {
            AssertValidGameVariables(left, blame, currentActName);
            if (gameVariables.TryGetValue(Qualified(left), out var values) && values.Count > 0 && !values.Contains(right))
                throw new BadGameVarException($"Bad value '{right}' for variable '{left}' from '{blame}'");
        }
        else if (!otherValidNames.Contains(condition) && !condition.StartsWith("temp:") && !gameVariables.ContainsKey(Qualified(condition)))
            throw new BadGameVarException($"Couldn't find variable/aggregate named '{condition}' from '{blame}'");

        string Qualified(string name) => name.Contains(':') ? name : currentActName + ":" + name;
    }
}
