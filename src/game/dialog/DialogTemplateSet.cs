/*
 * Builds random texts by filling the empty elements of a template with values from sets of the
 * same name. ParseTemplateData sorts templates and values into weighted lists. RenderTemplate then
 * picks a template, collects one value per placeholder from copies of the lists, shuffles the
 * values of each set and writes them into the text. The copies prevent repeats within one text,
 * while entries marked as once are removed from the lists of this object and stay away until the
 * data is parsed again.
 */
using System.Xml;

namespace Clv;

/// <summary>A text with placeholders.</summary>
public class DialogTemplate
{
    public XmlElement xml;
    /// <summary>The same for all templates of a group.</summary>
    public string templateId;
    public string condition = "";
    public bool once;
}

/// <summary>A word or phrase for a placeholder.</summary>
public class DialogTemplateValue(string text, string condition, bool once)
{
    public string text = text;
    public string condition = condition;
    /// <summary>Drawn before all other values whose condition is met.</summary>
    public bool ubiquitous;
    public bool once = once;
}

/// <summary>Generates texts from templates and random values.</summary>
public class DialogTemplateSet
{
    public List<string> templateGroupNames = [];
    /// <summary>
    /// If set, it decides every condition in place of the game state.
    /// </summary>
    public Func<string, bool, bool> checkConditionOverride;
    public Dictionary<string, WeightedRandomList<DialogTemplateValue>> templateValues = [];
    public Dictionary<string, WeightedRandomList<DialogTemplate>> templates = [];

    /// <summary>
    /// A common entry weighs twice as much as a rare one and eight times as much as any other.
    /// Unknown names also get 1, and so does "ubiquitous", whose priority comes from the flag and
    /// not from the weight.
    /// </summary>
    public static int RarityStringToWeight(string rarity) => rarity switch { "common" => 8, "rare" => 4, _ => 1 };

    public void ParseTemplateData(XmlNode xmlRoot, string filename)
    {
        templates.Clear();
        templateValues.Clear();
        // Without a templates element, the values are not read either, and both tables stay empty.
        if (xmlRoot.SelectSingleNode("templates") is not { } templatesNode) return;
        foreach (XmlElement element in templatesNode.SelectNodes(".//template"))
        {
            // For a template inside greeting/common, the group is "greeting" and the rarity is
            // "common". The nesting is therefore part of the file format, and an extra level in
            // between would change both.
            var (group, rarity) = GetGroupAndRarity(element);
            if (!templates.TryGetValue(group, out var list))
            {
                templates[group] = list = new WeightedRandomList<DialogTemplate>();
                templateGroupNames.Add(group);
            }
            list.Add(new DialogTemplate
            {
                xml = element,
                templateId = $"{filename}|{group}",
                condition = element.GetAttribute("condition", ""),
                once = element.IsTrue("once"),
            }, RarityStringToWeight(rarity));
        }
        if (xmlRoot.SelectSingleNode("templateValues") is not { } valuesNode) return;
        foreach (XmlElement element in valuesNode.SelectNodes(".//value"))
        {
            var (set, rarity) = GetGroupAndRarity(element);
            if (!templateValues.TryGetValue(set, out var list)) templateValues[set] = list = new WeightedRandomList<DialogTemplateValue>();
            var value = new DialogTemplateValue(element.InnerXml, element.GetAttribute("condition", ""), element.IsTrue("once"))
            {
                ubiquitous = rarity == "ubiquitous",
            };
            list.Add(value, RarityStringToWeight(rarity));
        }
    }

    /// <summary>The element's parent is named after the rarity, and the parent of that after the group.</summary>
    static (string group, string rarity) GetGroupAndRarity(XmlNode element) => (element.ParentNode.ParentNode.Name, element.ParentNode.Name);

    public string RenderTemplate(string groupName, int seed)
    {
        // The seed belongs to the static CLVRandom and has to be set before anything is drawn. The
        // same seed can still lead to another text once a condition has changed or an entry was
        // removed.
        CLVRandom.seed = seed;
        return RenderTemplate(groupName);
    }

    public string RenderTemplate(string groupName)
    {
        if (!templates.TryGetValue(groupName, out var group)) throw new KeyNotFoundException("No templates in group " + groupName);
        var template = group.GetRandomItem(t => CheckCondition(t.condition, true));
        if (template.once) group.Remove(template);

        // Drawing removes values, so it works on copies. Otherwise each text would use up the sets
        // for the next one.
        var unusedValues = templateValues.ToDictionary(set => set.Key, set => set.Value.Copy());
        var collected = new Dictionary<string, List<DialogTemplateValue>>();
        CollectTemplateValues(template, template.xml, unusedValues, collected);
        // DrawValue yields ubiquitous values first. Without the shuffle, they would always fill
        // the first placeholders of the text.
        foreach (string set in collected.Keys.ToArray()) collected[set] = CLVRandom.ShuffleList(collected[set]);
        return RenderTemplateWithCollectedValues(template.xml, unusedValues, collected);
    }

    /// <summary>Draws a value for each placeholder, and none of them twice.</summary>
    public void CollectTemplateValues(DialogTemplate template, XmlNode node,
        Dictionary<string, WeightedRandomList<DialogTemplateValue>> templateValues, Dictionary<string, List<DialogTemplateValue>> collectedValues)
    {
        foreach (XmlNode child in node.ChildNodes)
        {
            // Only an element without children is a placeholder, even if a parent shares its name
            // with a set. The method Render makes the same distinction in the same order, and both
            // must agree, or a placeholder would find no value waiting for it.
            if (child.HasChildNodes) CollectTemplateValues(template, child, templateValues, collectedValues);
            else if (templateValues.TryGetValue(child.Name, out var set))
            {
                if (!collectedValues.TryGetValue(child.Name, out var values)) collectedValues[child.Name] = values = [];
                values.Add(DrawValue(set));
            }
        }
    }

    DialogTemplateValue DrawValue(WeightedRandomList<DialogTemplateValue> set)
    {
        bool IsMet(DialogTemplateValue value) => CheckCondition(value.condition, true);
        // With one ubiquitous value and two placeholders, the first draw returns that value. It is
        // then gone from the copy, so the second draw chooses among all remaining values whose
        // condition is met.
        return set.Any(value => value.ubiquitous && IsMet(value))
            ? set.GetRandomItemAndRemove(value => value.ubiquitous && IsMet(value))
            : set.GetRandomItemAndRemove(IsMet);
    }

    /// <summary>Fills the placeholders in order with the collected values.</summary>
    public string RenderTemplateWithCollectedValues(XmlNode node,
        Dictionary<string, WeightedRandomList<DialogTemplateValue>> templateValues, Dictionary<string, List<DialogTemplateValue>> collectedValues)
    {
        return string.Concat(node.ChildNodes.Cast<XmlNode>().Select(Render));

        string Render(XmlNode child)
        {
            string piece;
            if (child is XmlText or XmlWhitespace or XmlSignificantWhitespace) return child.Value;
            if (child.HasChildNodes)
                piece = BaseConversation.ReplaceContent((XmlElement)child, RenderTemplateWithCollectedValues(child, templateValues, collectedValues));
            else if (templateValues.ContainsKey(child.Name)) piece = FillPlaceholder(child, collectedValues[child.Name]);
            else return child.OuterXml;
            // The filter comes after filling, so it changes the drawn words. Plain text and
            // unknown empty elements have returned before this, and the latter keep their
            // attributes for a later step.
            return child.GetAttribute("filter", null) is { } filter ? TextUtils.ApplyFilterByName(filter, piece) : piece;
        }
    }

    string FillPlaceholder(XmlNode placeholder, List<DialogTemplateValue> values)
    {
        // CollectTemplateValues has stored one value per placeholder, so the list cannot run out
        // as long as the same template is rendered.
        var value = values[0];
        values.RemoveAt(0);
        // This is the field and not the copy that was drawn from, so the value is missing from
        // later texts too. Values that are not marked return with the next copy.
        if (value.once) templateValues[placeholder.Name].Remove(value);
        // The value is stored as drawn, before Render applies a filter. Without a
        // GameStateManager, the capture is skipped and the text is still produced.
        if (GameStateManager.main.Exists() && placeholder.GetAttribute("capture", null) is { } variable) GameStateManager.SetGameVar(variable, value.text, true);
        return value.text;
    }

    public bool CheckCondition(string condition, bool defaultResultForEmptyCondition)
    {
        if (checkConditionOverride != null) return checkConditionOverride(condition, defaultResultForEmptyCondition);
        // Without a game state, even a condition that is not empty gets the default. The callers
        // here pass true, so every template and value can then be drawn.
        return GameStateManager.main.Exists() ? GameStateManager.CheckCondition(condition, defaultResultForEmptyCondition) : defaultResultForEmptyCondition;
    }
}
