using System.Xml;

namespace Clv;

public static class XmlUtils
{
    public static string GetRootNodeNameFromText(string text) => Parse(text).DocumentElement.Name;

    public static string GetAttribute(this XmlNode node, string attr, string defaultValue) => node.Attributes?[attr]?.Value ?? defaultValue;

    /// <summary>An attribute that must be there.</summary>
    public static string GetRequiredAttribute(this XmlNode node, string attr) =>
        node.GetAttribute(attr, null) ?? throw new XmlException($"<{node.Name}> needs the attribute \"{attr}\"");

    /// <summary>Whether a flag is set: by "true" alone.</summary>
    public static bool IsTrue(this XmlNode node, string attr) => node.GetAttribute(attr, null) == "true";

    /// <summary>What stands in an element, with its markup. Most texts have none, and need no writer.</summary>
    public static string GetInnerXml(this XmlNode node) =>
        node.FirstChild is XmlText { NextSibling: null, Value: var text } && text.AsSpan().IndexOfAny("&<>") < 0 ? text : node.InnerXml;

    public static XmlDocument Parse(TextAsset file) => Parse(file.text, file.path ?? file.name);

    /// <summary>A document with its white space as written. What breaks a file is told with its path and line.</summary>
    public static XmlDocument Parse(string text, string path = null)
    {
        var document = new XmlDocument { PreserveWhitespace = true };
        try
        {
            document.LoadXml(text);
        }
        catch (XmlException failure) when (path != null)
        {
            throw new XmlException($"{path}:{failure.LineNumber}: {failure.Message}");
        }
        return document;
    }
}
