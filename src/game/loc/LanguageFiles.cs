using System.Text;
using System.Xml;
using System.Xml.Linq;

namespace Clv;

/// <summary>Reads content/Languages: the settings of a language as attributes, and its texts below them.</summary>
sealed class LanguageFiles() : ResourceKind<LocLanguage>("Languages")
{
    protected override bool OnePerFile => true;

    protected override IEnumerable<(string, LocLanguage)> Read(TextAsset file)
    {
        var root = Parse(file);
        var language = new LocLanguage { name = file.name };
        Fill(language, root, file);
        var table = new StringBuilder();
        foreach (var text in root.Elements("text")) table.Append(text.Attribute("tid")?.Value).Append('\0').Append(Inner(text)).Append('\0');
        language.strings ??= new TextAsset(file.name, table.ToString(), file.path);
        return [(file.name, language)];
    }

    static XElement Parse(TextAsset file)
    {
        try
        {
            return XDocument.Parse(file.text, LoadOptions.PreserveWhitespace | LoadOptions.SetLineInfo).Root;
        }
        catch (XmlException failure)
        {
            throw new FormatException($"{file.path}:{failure.LineNumber}: {failure.Message}");
        }
    }

    static string Inner(XElement element) => string.Concat(element.Nodes().Select(node => node.ToString(SaveOptions.DisableFormatting)));
}
