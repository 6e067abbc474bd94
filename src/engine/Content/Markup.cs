using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;

namespace Engine;

/// <summary>One file on its way to nodes: its colours, its templates, and what was handed in from outside.</summary>
sealed partial class Markup
{
    static readonly Dictionary<TextAsset, XElement> parsed = [];

    readonly Dictionary<string, string> given = [];
    readonly HashSet<string> used = [];
    public readonly Dictionary<string, Colour> palette;
    public readonly Dictionary<string, Template> templates;

    /// <summary>Below content/, for messages.</summary>
    public string Path { get; }

    /// <summary>A file within another one knows its colours and templates; when it shares them, it can add to them.</summary>
    public Markup(string path, Markup outer = null, bool shares = true)
    {
        Path = path;
        palette = outer == null ? [] : shares ? outer.palette : new(outer.palette);
        templates = outer == null ? [] : shares ? outer.templates : new(outer.templates);
    }

    /// <summary>The top element of a file; an <see cref="XmlException"/> tells file and line of what breaks it.</summary>
    public static XElement Parse(TextAsset file)
    {
        if (parsed.TryGetValue(file, out var root)) return root;
        try
        {
            return parsed[file] = XDocument.Parse(file.text, LoadOptions.SetLineInfo).Root;
        }
        catch (XmlException failure)
        {
            throw new XmlException($"{file.path}:{failure.LineNumber}: {failure.Message}");
        }
    }

    /// <summary>Attributes of whoever includes or copies fill the places marked {name} or {name|otherwise}.</summary>
    public void Give(string name, string value) => given[name] = value;

    public string Text(XAttribute attribute) => Fill(attribute.Value, attribute);
    public string Text(XElement element) => Fill(element.HasElements
        ? string.Concat(element.Nodes().Select(n => n is XText text ? text.Value : n.ToString(SaveOptions.DisableFormatting)))
        : element.Value, element);

    string Fill(string text, XObject at) => !text.Contains('{') ? text : Place().Replace(text, place =>
    {
        string name = place.Groups[1].Value;
        used.Add(name);
        if (given.TryGetValue(name, out string value)) return value;
        if (!place.Groups[2].Success) Report(at, $"Nobody gives a \"{name}\"{Spelling.Hint(name, given.Keys)}");
        return place.Groups[3].Value;
    });

    [GeneratedRegex(@"\{([a-zA-Z][\w-]*)(\|([^}]*))?\}")]
    private static partial Regex Place();

    public IEnumerable<string> Unused => given.Keys.Except(used);

    public string Where(XObject at) => $"{Path}:{((IXmlLineInfo)at).LineNumber}";
    public void Report(XObject at, string problem) => Log.Error($"{Where(at)}: {problem}");
}
