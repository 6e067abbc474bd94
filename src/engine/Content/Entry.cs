using System.Reflection;
using System.Xml;
using System.Xml.Linq;

namespace Engine;

/// <summary>An element or an attribute where it stands: what it is called, what it says, and the line for complaints about it.</summary>
readonly record struct Entry(XObject Xml, ContentDocument File)
{
    XElement Element => (XElement)Xml;

    public string Name => Xml is XAttribute attribute ? attribute.Name.LocalName : Element.Name.LocalName;
    /// <summary>Everything that it holds, with places such as {name} filled.</summary>
    public string Text => Xml switch
    {
        XAttribute attribute => File.Fill(attribute.Value, this),
        XElement { HasElements: true } element =>
            File.Fill(string.Concat(element.Nodes().Select(n => n is XText text ? text.Value : n.ToString(SaveOptions.DisableFormatting))), this),
        _ => File.Fill(Element.Value, this),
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

    /// <summary>The text of an attribute that must be there.</summary>
    public string GetRequired(string attribute)
    {
        if (Element.Attribute(attribute) is { } found) return new Entry(found, File).Text;
        Report($"<{Name}> needs {attribute}=\"...\"");
        return "";
    }

    /// <summary>The value of an attribute, or another one when it is missing or makes no sense.</summary>
    public T Read<T>(string attribute, T otherwise) => Read(attribute, otherwise, text => (T)Values.Read(text, typeof(T)));

    public T Read<T>(string attribute, T otherwise, Func<string, T> meaning)
    {
        var value = otherwise;
        if (Element.Attribute(attribute) is not { } found) return value;
        var entry = new Entry(found, File);
        entry.Try(() => value = meaning(entry.Text));
        return value;
    }

    /// <summary>File and line.</summary>
    public string Where => $"{File.Path}:{Line}";
    public int Line => ((IXmlLineInfo)Xml).LineNumber;
    public void Report(string problem) => Log.Error($"{Where}: {problem}");

    /// <summary>What goes wrong is told with the line at which it stands, and ends nothing but this piece of work.</summary>
    public void Try(Action work)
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
