/*
 * Evaluates story conditions written as text. Each distinct text is parsed once and kept until the
 * current act is set again, and the named expansions that GetGameVar looks up are loaded from the
 * scene's XML file.
 */
using System.Xml;

namespace Clv;

public partial class GameStateManager
{
    /// <summary>A part of a condition that was split at its parentheses, and how many of them surround it.</summary>
    public class ConditionFragment(string text, int depth)
    {
        public string text = text;
        public int depth = depth;
    }

    public readonly Dictionary<string, ConditionExpansion> conditionExpansions = [];
    readonly Dictionary<string, Condition> conditions = [];

    public static bool CheckCondition(string text, bool defaultResultForEmptyCondition = false)
    {
        if (string.IsNullOrEmpty(text)) return defaultResultForEmptyCondition;
        // The key is the text alone, so an entry holds only for one act; the setter of
        // currentActData empties the table.
        if (!main.conditions.TryGetValue(text, out var condition)) main.conditions[text] = condition = Condition.Parse(text, main);
        return condition.IsMet();
    }

    void SetupConditionExpansions()
    {
        if (conditionExpansionsXmlFile != null)
            foreach (XmlElement element in XmlUtils.Parse(conditionExpansionsXmlFile).DocumentElement.SelectNodes("expansion"))
                conditionExpansions[element.GetAttribute("name")] = ConditionExpansion.FromXml(element);
        // Set even without a file, because ValidateGameVar throws until then.
        areExpansionsReady = true;
    }
}
