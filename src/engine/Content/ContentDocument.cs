using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;

namespace Engine;

/// <summary>One file on its way to nodes: its colours, its templates, and what was handed in from outside.</summary>
sealed partial class ContentDocument
{
    static readonly Dictionary<TextAsset, XElement> parsed = [];

    readonly Dictionary<string, string> given = [];
    readonly HashSet<string> used = [];
    public readonly Dictionary<string, Colour> palette;
    public readonly Dictionary<string, Template> templates;

    /// <summary>Below content/, for messages.</summary>
    public string Path { get; }

    /// <summary>A file within another one knows its colours and templates; when it shares them, it can add to them.</summary>
    public ContentDocument(string path, ContentDocument outer = null, bool shares = true)
    {
        Path = path;
        palette = outer == null ? [] : shares ? outer.palette : new(outer.palette);
        templates = outer == null ? [] : shares ? outer.templates : new(outer.templates);
    }

    /// <summary>The top element of a file by itself.</summary>
    public static Entry Read(TextAsset file) => new(Parse(file), new ContentDocument(file.path));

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
    public void Give(Entry attribute) => given[attribute.Name] = attribute.Text;

    public IEnumerable<string> Unused => given.Keys.Except(used);

    public string Fill(string text, Entry at) => !text.Contains('{') ? text : Place().Replace(text, place =>
    {
        string name = place.Groups[1].Value;
        used.Add(name);
        if (given.TryGetValue(name, out string value)) return value;
        if (!place.Groups[2].Success) at.Report($"Nobody gives a \"{name}\"{Spelling.Suggest(name, given.Keys)}");
        return place.Groups[3].Value;
    });

    // "${name}" stands for what a variable holds.
    [GeneratedRegex(@"(?<!\$)\{([a-zA-Z][\w-]*)(\|([^}]*))?\}")]
    private static partial Regex Place();
}
