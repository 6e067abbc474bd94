using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;

namespace Engine;

/// <summary>A content file that is being read: its palette, its templates, and the arguments that are passed to it.</summary>
sealed partial class ContentDocument
{
    static readonly ConditionalWeakTable<TextAsset, XElement> parsed = [];

    readonly Dictionary<string, string> arguments = [];
    readonly HashSet<string> usedArguments = [];
    public readonly Dictionary<string, Colour> Palette;
    public readonly Dictionary<string, Template> Templates;

    /// <summary>Relative to content/, for messages.</summary>
    public string Path { get; }

    /// <summary>An included file uses the palette and the templates of the outer one. With <paramref name="sharesDefinitions"/>, it can also add to them.</summary>
    public ContentDocument(string path, ContentDocument outer = null, bool sharesDefinitions = true)
    {
        Path = path;
        Palette = outer == null ? [] : sharesDefinitions ? outer.Palette : new(outer.Palette);
        Templates = outer == null ? [] : sharesDefinitions ? outer.Templates : new(outer.Templates);
    }

    /// <summary>Returns the root element of a file that is read by itself.</summary>
    public static Entry Read(TextAsset file) => new(Parse(file), new ContentDocument(file.Path));

    /// <summary>Returns the root element of a file. An <see cref="XmlException"/> tells file and line of a syntax error.</summary>
    public static XElement Parse(TextAsset file)
    {
        if (parsed.TryGetValue(file, out var root)) return root;
        try
        {
            parsed.Add(file, root = XDocument.Parse(file.Text, LoadOptions.SetLineInfo).Root);
            return root;
        }
        catch (XmlException failure)
        {
            throw new XmlException($"{file.Path}:{failure.LineNumber}: {failure.Message}");
        }
    }

    /// <summary>Passes an argument: an attribute of the include, the copy or the scene replaces the placeholder {name} or {name|default} in the file.</summary>
    public void SetArgument(Entry attribute) => arguments[attribute.Name] = attribute.Text;

    public IEnumerable<string> UnusedArguments => arguments.Keys.Except(usedArguments);

    public string ReplacePlaceholders(string text, Entry entry) => !text.Contains('{') ? text : PlaceholderPattern().Replace(text, match =>
    {
        string name = match.Groups[1].Value;
        usedArguments.Add(name);
        if (arguments.TryGetValue(name, out string value)) return value;
        if (!match.Groups[2].Success) entry.Report($"There is no value for the placeholder \"{name}\"{Spelling.Suggest(name, arguments.Keys)}");
        return match.Groups[3].Value;
    });

    // "${name}" is no placeholder: it stands for a variable of the story.
    [GeneratedRegex(@"(?<!\$)\{([a-zA-Z][\w-]*)(\|([^}]*))?\}")]
    private static partial Regex PlaceholderPattern();
}
