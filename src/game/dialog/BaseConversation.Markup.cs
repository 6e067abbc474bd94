using System.Text.RegularExpressions;
using System.Xml;

namespace Clv;

public abstract partial class BaseConversation
{
    /// <summary>Turns hyperlinks into links to their dialog scene. Links without visible text are removed, because they could not be chosen.</summary>
    public virtual string FormatHyperlinks(string text) => Hyperlink().Replace(text, link =>
        TextUtils.QuadCount(link.Groups[2].Value) == 0 ? "" : $"<link={link.Groups[1].Value}>{link.Groups[2].Value}</link>");

    [GeneratedRegex("""<hyperlink\s[^>]*?\bscene="([^"]*)"[^>]*>(.*?)</hyperlink>""", RegexOptions.Singleline)]
    private static partial Regex Hyperlink();

    /// <summary>Converts a text with markup to the text that is shown. The conversation may be null, unless the text uses its templates, random texts or fragments.</summary>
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

    /// <summary>Converts a node with its content: formatting elements keep their tags, special elements are replaced by their text.</summary>
    public static string ParseNodeRecursive(XmlNode node, BaseConversation conversation)
    {
        if (node is XmlText or XmlWhitespace or XmlSignificantWhitespace) return node.OuterXml;
        if (node is XmlComment) return "";
        if (node is not XmlElement { HasChildNodes: true } element || element.Name is "if" or "filter") return DialogSpecialNodes.ParseNode(node, conversation);
        string content = string.Concat(element.ChildNodes.Cast<XmlNode>().Select(child => ParseNodeRecursive(child, conversation)));
        return DialogSpecialNodes.formattingTags.Contains(element.Name) ? ReplaceContent(element, content) : content;
    }

    /// <summary>Returns the element with other content.</summary>
    public static string ReplaceContent(XmlElement element, string content)
    {
        string attributes = string.Concat(element.Attributes.Cast<XmlAttribute>().Select(attribute => " " + attribute.OuterXml));
        return $"<{element.Name}{attributes}>{content}</{element.Name}>";
    }

    public string RenderTemplate(string groupName) => currentTemplateSet.RenderTemplate(groupName);
    public string RenderTemplate(string groupName, int seed) => currentTemplateSet.RenderTemplate(groupName, seed);

    /// <summary>Returns a random text of the set whose condition is met. Empty if there is none.</summary>
    public string GetRandomText(string setName)
    {
        var validTexts = randomTextSets[setName].FindAll(text =>
            text.GetAttribute("condition", null) is not { } condition || GameStateManager.CheckCondition(condition, false));
        if (validTexts.Count == 0) return "";
        ListUtils.Shuffle(validTexts);
        string tid = validTexts[0].GetAttribute("tid", null);
        return tid == null ? validTexts[0].InnerXml : LocManager.main.Loc(validTexts[0].InnerXml, tid);
    }
}
