using System.Xml;

namespace Clv;

public static class XmlUtils
{
    public static string GetRootNodeNameFromText(string text) => Parse(text).DocumentElement.Name;

    public static string GetAttribute(this XmlNode node, string attr, string defaultValue) => node.Attributes?[attr]?.Value ?? defaultValue;

    /// <summary>Returns an attribute, or fails when it is missing.</summary>
    public static string GetRequiredAttribute(this XmlNode node, string attr) =>
        node.GetAttribute(attr, null) ?? throw new XmlException($"<{node.Name}> needs the attribute \"{attr}\"");

    /// <summary>Whether an attribute is "true". Any other text is false.</summary>
    public static bool IsTrue(this XmlNode node, string attr) => node.GetAttribute(attr, null) == "true";

    /// <summary>Returns the content of an element with its markup. Plain text, the most frequent case, is returned without serialising it.</summary>
    public static string GetInnerXml(this XmlNode node) =>
        node.FirstChild is XmlText { NextSibling: null, Value: var text } && text.AsSpan().IndexOfAny("&<>") < 0 ? text : node.InnerXml;

    public static XmlDocument Parse(TextAsset file) => Parse(file.Text, file.Path ?? file.Name);

    /// <summary>Keeps white space. Errors name the line, and the path if there is one.</summary>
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
