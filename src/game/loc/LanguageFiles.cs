/*
 * Turns each language file into a LocLanguage in two passes. Read parses only the opening tag for
 * the settings and leaves a function for the texts. That function, ReadTexts, goes through the
 * files with a forward-only reader and builds one flat string by way of Append and AppendNode.
 * Malformed XML raises an exception in the first pass but is only logged in the second.
 */
using System.Text;
using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;

namespace Clv;

/// <summary>Reads content/Languages. The attributes of a language's file are its settings. Its texts are in the same file and in the folder of the same name, and are read once the language is used.</summary>
sealed partial class LanguageFiles() : ResourceKind<LocLanguage>(Folder)
{
    const string Folder = "Languages";

    protected override bool HasOneResourcePerFile => true;
    /// <summary>
    /// Only files directly in the folder count, so those in a language's own subfolder do not
    /// become languages themselves.
    /// </summary>
    protected override bool IsResourceFile(TextAsset file) => Path.GetFileName(Path.GetDirectoryName(file.Path)) == Folder;

    protected override IEnumerable<(string, LocLanguage)> Read(TextAsset file)
    {
        var language = new LocLanguage { name = file.Name };
        // The match ends before the closing bracket, so adding "/>" makes a complete, empty
        // element. It is a prefix of the file, which keeps line numbers in errors right.
        SetFields(language, Parse(file, Settings().Match(file.Text) is { Success: true } settings ? settings.Value + "/>" : file.Text), file);
        language.strings ??= new TextAsset(file.Name, () => ReadTexts(file), file.Path);
        return [(file.Name, language)];
    }

    /// <summary>
    /// Skips comments and processing instructions before the root. A root that closes itself does
    /// not match because of the lookbehind, and then the whole file is parsed.
    /// </summary>
    [GeneratedRegex(@"^(?:[^<]|<!--.*?-->|<\?.*?\?>)*<language\b[^<>]*(?=>)(?<!/)", RegexOptions.Singleline)]
    private static partial Regex Settings();

    static XElement Parse(TextAsset file, string text)
    {
        try
        {
            return XDocument.Parse(text, LoadOptions.SetLineInfo).Root;
        }
        catch (XmlException failure)
        {
            throw CreateException(file, failure);
        }
    }

    static FormatException CreateException(TextAsset file, XmlException failure) => new($"{file.Path}:{failure.LineNumber}: {failure.Message}");

    /// <summary>Returns pairs of identifier and text, each terminated by U+0000.</summary>
    static string ReadTexts(TextAsset language)
    {
        var table = new StringBuilder();
        // Without its extension, the path of the file is that of its folder. The language's own
        // texts come first in the table.
        foreach (var file in Resources.GetTexts(Path.ChangeExtension(language.Path, null)).Prepend(language))
        {
            try
            {
                Append(table, file.Text);
            }
            catch (XmlException failure)
            {
                // The loop goes on, so one malformed file does not keep the others from being
                // read.
                Log.Error(CreateException(file, failure).Message);
            }
        }
        return table.ToString();
    }

    static void Append(StringBuilder table, string text)
    {
        using var reader = XmlReader.Create(new StringReader(text), new XmlReaderSettings { IgnoreComments = true, IgnoreProcessingInstructions = true });
        reader.MoveToContent();
        while (reader.Read())
        {
            if (reader.Depth != 1 || reader.NodeType != XmlNodeType.Element || reader.Name != "text") continue;
            table.Append(reader.GetAttribute("tid")).Append('\0');
            // An empty element has no end tag, so the inner loop would run on into the next text.
            // Otherwise it stops at the end tag, at depth 1: <text tid="a">Hi <b>you</b></text>
            // gives a, U+0000, Hi <b>you</b>, U+0000.
            if (!reader.IsEmptyElement)
                while (reader.Read() && reader.Depth > 1) AppendNode(table, reader);
            table.Append('\0');
        }
    }

    /// <summary>Appends a node as it is written. Tags are parsed when the text is shown.</summary>
    static void AppendNode(StringBuilder table, XmlReader reader)
    {
        switch (reader.NodeType)
        {
            case XmlNodeType.EndElement: table.Append("</").Append(reader.Name).Append('>'); break;
            case XmlNodeType.Element:
                table.Append('<').Append(reader.Name);
                while (reader.MoveToNextAttribute()) table.Append(' ').Append(reader.Name).Append("=\"").Append(Escape(reader.Value).Replace("\"", "&quot;")).Append('"');
                // Back from the last attribute to the element, since IsEmptyElement is false on an
                // attribute.
                reader.MoveToElement();
                table.Append(reader.IsEmptyElement ? " />" : ">");
                break;
            // The reader has already decoded entities, so they are escaped again to keep the
            // result parseable.
            default: table.Append(Escape(reader.Value)); break;
        }
    }

    /// <summary>
    /// The ampersand goes first, or the ones in &amp;lt; and &amp;gt; would be escaped a second
    /// time.
    /// </summary>
    static string Escape(string text) => text.AsSpan().IndexOfAny('&', '<', '>') < 0 ? text : text.Replace("&", "&amp;").Replace("<", "&lt;").Replace(">", "&gt;");
}
