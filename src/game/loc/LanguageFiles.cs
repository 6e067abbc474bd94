using System.Text;
using System.Xml.Linq;

namespace Clv;

/// <summary>Reads content/Languages: the settings of a language as attributes, and its texts below them.</summary>
sealed class LanguageFiles() : ResourceKind<LocLanguage>("Languages")
{
    protected override bool OnePerFile => true;

    protected override IEnumerable<(string, LocLanguage)> Read(TextAsset file)
    {
        var root = XDocument.Parse(file.text, LoadOptions.PreserveWhitespace).Root;
        var language = new LocLanguage { name = file.name };
        var members = Members.Of(typeof(LocLanguage));
        foreach (var attribute in root.Attributes())
        {
            var member = members[attribute.Name.LocalName]
                ?? throw new FormatException($"a language has no \"{attribute.Name}\"{Spelling.Hint(attribute.Name.LocalName, members.Names)}");
            member.Set(language, Values.IsList(member.Type, out var entry)
                ? Values.List(member.Type, [.. Values.Split(attribute.Value, entry).Select(word => Values.Read(word, entry))])
                : Values.Read(attribute.Value, member.Type));
        }
        var table = new StringBuilder();
        foreach (var text in root.Elements("text")) table.Append(text.Attribute("tid").Value).Append('\0').Append(Inner(text)).Append('\0');
        language.strings ??= new TextAsset(file.name, table.ToString(), file.path);
        return [(file.name, language)];
    }

    static string Inner(XElement element) => string.Concat(element.Nodes().Select(node => node.ToString(SaveOptions.DisableFormatting)));
}
