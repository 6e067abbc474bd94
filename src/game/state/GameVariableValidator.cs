/*
 * Checks the text of conditions against the declared variables, without evaluating them.
 * AssertValidGameVariables loads the tables on first use and throws if FindError reports
 * something. FindError calls itself on smaller parts until single names are left, and returns the
 * first error it meets. It does not load the tables itself, so a direct caller needs
 * LoadGameVariables first.
 */
using System.Xml;

namespace Clv;

/// <summary>Finds unknown names, invalid values and mixed operators in conditions.</summary>
public static class GameVariableValidator
{
    public class BadGameVarException(string message) : Exception(message);

    static readonly string[] comparisons = ["<", ">", "[lt]", "[gt]"];
    static HashSet<string> otherValidNames;
    /// <summary>The declared variables.</summary>
    public static IReadOnlyDictionary<string, GameVariable> gameVariables { get; private set; }

    /// <summary>Loads the declared variables with their valid values, and the names of condition groups and expansions.</summary>
    public static void LoadGameVariables()
    {
        gameVariables = new SaveGame("", "", 0).gameVariables;
        otherValidNames = ["true", "false", .. GetNames("ConditionGroups"), .. GetNames("ConditionExpansions")];
    }

    internal static IEnumerable<string> GetNames(string document) =>
        XmlUtils.Parse(Resources.Find<TextAsset>(document)).DocumentElement.ChildNodes.OfType<XmlElement>().Select(e => e.GetAttribute("name"));

    public static void AssertValidGameVariables(string condition, string blame, string currentActName)
    {
        if (gameVariables == null) LoadGameVariables();
        if (FindError(condition, currentActName) is { } error) throw new BadGameVarException($"{error} from '{blame}'");
    }

    /// <summary>Describes what is wrong with a condition or a single name. Null if nothing is.</summary>
    public static string FindError(string condition, string currentActName)
    {
        if (string.IsNullOrEmpty(condition)) return null;
        // Must run before the parentheses are removed: "a+b|c" is reported, while "(a+b)|c"
        // passes.
        if (!condition.Contains('(') && condition.Contains('|') && condition.Contains('+'))
            return $"Mixing '+' and '|' in individual conditions: '{condition}'";
        // Grouping and negation do not matter from here on, since each name is checked by itself.
        condition = condition.Replace("(", "").Replace(")", "").Replace("!", "");
        foreach (char separator in "+|")
            if (condition.Contains(separator))
                return condition.Split(separator).Select(part => FindError(part, currentActName)).FirstOrDefault(error => error != null);
        // The right side of "<" and ">" is not checked.
        foreach (string comparison in comparisons) condition = condition.Split(comparison)[0];
        if (condition.Split('=') is [var left, var right, ..])
        {
            if (FindError(left, currentActName) is { } error) return error;
            // Applies only to declared variables that list valid values; for expansions and
            // temporary names the right side is accepted as it is.
            if (gameVariables.TryGetValue(QualifyName(left), out var variable) && variable.validValues.Count > 0 && !variable.validValues.Contains(right))
                return $"Bad value '{right}' for variable '{left}'";
        }
        else if (!otherValidNames.Contains(condition) && !condition.StartsWith("temp:") && !gameVariables.ContainsKey(QualifyName(condition)))
            return $"Couldn't find variable/aggregate named '{condition}'";
        return null;

        // Uses the act that was passed in, so a condition can be checked while another act is
        // current.
        string QualifyName(string name) => name.Contains(':') ? name : currentActName + ":" + name;
    }
}
