using System.Text.RegularExpressions;
using System.Xml;

namespace Clv;

public abstract partial class BaseConversation
{
    /// <summary>Words that can be chosen lead to their scene. Where nothing is left to read there is nothing to choose.</summary>
    public virtual string FormatHyperlinks(string text) => Hyperlink().Replace(text, word =>
        TextUtils.QuadCount(word.Groups[2].Value) == 0 ? "" : $"<link={word.Groups[1].Value}>{word.Groups[2].Value}</link>");

    [GeneratedRegex("""<hyperlink\s[^>]*?\bscene="([^"]*)"[^>]*>(.*?)</hyperlink>""", RegexOptions.Singleline)]
    private static partial Regex Hyperlink();

    /// <summary>Turns a text with markup into the text to show. The conversation may be none.</summary>
    public static string ParseLineXml(string text, BaseConversation conversation)
    {
        if (text.Contains('<'))
        {
            if (DialogManager.main.Exists())
                foreach (string tag in DialogManager.main.mutedTags) text = TextUtils.StripSpecificTag(text, tag);
            if (!DialogMarkup.IsPlain(text)) text = ParseNodeRecursive(DialogMarkup.Parse(text), conversation);
        }
        return TextUtils.RemoveDupeSpaces(TextUtils.DecodeHtmlEntities(text));
    }

    /// <summary>A node with all that stands in it: formatting keeps its tag, special nodes become what they stand for.</summary>
    public static string ParseNodeRecursive(XmlNode node, BaseConversation conversation)
    {
        if (node is XmlText or XmlWhitespace or XmlSignificantWhitespace) return node.OuterXml;
        if (node is XmlComment) return "";
        if (node is not XmlElement { HasChildNodes: true } element || element.Name is "if" or "filter") return DialogSpecialNodes.ParseNode(node, conversation);
        string content = string.Concat(element.ChildNodes.Cast<XmlNode>().Select(child => ParseNodeRecursive(child, conversation)));
        return DialogSpecialNodes.formattingTags.Contains(element.Name) ? Rewrap(element, content) : content;
    }

    /// <summary>An element with other content.</summary>
    public static string Rewrap(XmlElement element, string content)
    {
        string attributes = string.Concat(element.Attributes.Cast<XmlAttribute>().Select(attribute => " " + attribute.OuterXml));
        return $"<{element.Name}{attributes}>{content}</{element.Name}>";
    }

    public string RenderTemplate(string groupName) => currentTemplateSet.RenderTemplate(groupName);
    public string RenderTemplate(string groupName, int seed) => currentTemplateSet.RenderTemplate(groupName, seed);

    /// <summary>Any of the set's texts whose condition holds; empty when none does.</summary>
    public string GetRandomText(string setName)
    {
        var valid = randomTextSets[setName].FindAll(text =>
            text.GetAttribute("condition", null) is not { } condition || GameStateManager.CheckCondition(condition, false));
        if (valid.Count == 0) return "";
        ListUtils.Shuffle(valid);
        string tid = valid[0].GetAttribute("tid", null);
        return tid == null ? valid[0].InnerXml : LocManager.main.Loc(valid[0].InnerXml, tid);
    }
}
