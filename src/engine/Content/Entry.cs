using System.Reflection;
using System.Xml;
using System.Xml.Linq;

namespace Engine;

/// <summary>An element or attribute together with its file.</summary>
readonly record struct Entry(XObject Xml, ContentDocument File)
{
    XElement Element => (XElement)Xml;

    public string Name => Xml is XAttribute attribute ? attribute.Name.LocalName : Element.Name.LocalName;
    /// <summary>The whole content, with placeholders such as {name} replaced.</summary>
    public string Text => Xml switch
    {
        XAttribute attribute => File.ReplacePlaceholders(attribute.Value, this),
        XElement { HasElements: true } element =>
            File.ReplacePlaceholders(string.Concat(element.Nodes().Select(n => n is XText text ? text.Value : n.ToString(SaveOptions.DisableFormatting))), this),
        _ => File.ReplacePlaceholders(Element.Value, this),
    };

    public IEnumerable<Entry> Attributes
    {
        get
        {
            foreach (var attribute in Element.Attributes()) yield return new Entry(attribute, File);
        }
    }

    public IEnumerable<Entry> Children
    {
        get
        {
            foreach (var element in Element.Elements()) yield return new Entry(element, File);
        }
    }

    public bool HasChildren => Element.HasElements;
    public bool Has(string attribute) => Element.Attribute(attribute) != null;

    /// <summary>Returns the text of a required attribute, or reports that it is missing.</summary>
    public string GetRequired(string attribute)
    {
        if (Element.Attribute(attribute) is { } found) return new Entry(found, File).Text;
        Report($"<{Name}> needs {attribute}=\"...\"");
        return "";
    }

    /// <summary>Returns the value of an attribute, or <paramref name="fallback"/> if it is missing or invalid.</summary>
    public T Read<T>(string attribute, T fallback) => Read(attribute, fallback, text => (T)Values.Read(text, typeof(T)));

    public T Read<T>(string attribute, T fallback, Func<string, T> parse)
    {
        var value = fallback;
        if (Element.Attribute(attribute) is not { } found) return value;
        var entry = new Entry(found, File);
        entry.TryRun(() => value = parse(entry.Text));
        return value;
    }

    /// <summary>File and line.</summary>
    public string Location => $"{File.Path}:{Line}";
    public int Line => ((IXmlLineInfo)Xml).LineNumber;
    public void Report(string problem) => Log.Error($"{Location}: {problem}");

    /// <summary>Runs an action. An exception is reported with file and line, and ends only this action.</summary>
    public void TryRun(Action work)
    {
        try
        {
            work();
        }
        catch (Exception failure)
        {
            while (failure is TargetInvocationException { InnerException: { } inner }) failure = inner;
            Report(failure is FormatException or XmlException ? failure.Message : failure.ToString());
        }
    }
}
