/*
 * Builds a text reference of component types by reflection. Find fills the shared summaries
 * dictionary first, because both its filter and Describe look texts up there. Describe then writes
 * a type's name and summary, followed by its settable members. The query is lazy: types are
 * filtered at once only when the caller enumerates the result, and Describe creates an instance of
 * each type it reaches.
 */
using System.Collections;
using System.Numerics;
using System.Reflection;
using System.Text;
using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace Clv;

/// <summary>Describes the components of scene files, from the code and its documentation comments.</summary>
public static partial class ComponentReference
{
    /// <summary>Summaries by the compiler's names for types and members.</summary>
    static readonly Dictionary<string, string> summaries = [];

    /// <summary>Describes the components whose name or summary contains the text.</summary>
    public static IEnumerable<string> Find(string text)
    {
        ReadSummaries();
        return TypeRegistry.All.Where(type => type.IsSubclassOf(typeof(Component)) && !type.IsAbstract && !type.IsGenericType)
            .Where(type => $"{type.Name} {GetSummary(type)}".Contains(text, StringComparison.OrdinalIgnoreCase)).OrderBy(type => type.Name, StringComparer.Ordinal).Select(Describe);
    }

    /// <summary>Reads the summaries that the compiler writes beside the assemblies.</summary>
    static void ReadSummaries()
    {
        // An assembly without an XML file is skipped, and its types simply have no summary. Each
        // call reads the files again and overwrites equal keys.
        foreach (string assembly in TypeRegistry.All.Select(type => type.Assembly.GetName().Name).Distinct())
            if (Path.Combine(AppContext.BaseDirectory, assembly + ".xml") is var file && File.Exists(file))
                foreach (var member in XDocument.Load(file).Descendants("member"))
                    if (member.Element("summary") is { } summary) summaries[(string)member.Attribute("name")] = ToPlainText(summary);
    }

    static string ToPlainText(XElement summary)
    {
        // ToList fixes the set of references before the loop replaces them in the tree. A
        // reference to "M:Clv.Vector.Abs(...)" is cut at the parenthesis, then at dots and colons,
        // which leaves "Abs".
        foreach (var reference in summary.Descendants().Where(e => e.Name.LocalName is "see" or "paramref").ToList())
            reference.ReplaceWith(((string)reference.Attributes().First()).Split('(')[0].Split('.', ':')[^1]);
        return Whitespace().Replace(summary.Value, " ").Trim();
    }

    static string GetSummary(Type type) => summaries.GetValueOrDefault($"T:{GetDocumentationName(type)}");
    /// <summary>
    /// Reflection joins nested types with "+", the documentation with a dot: "Clv.PS4_Utils+User"
    /// must become "Clv.PS4_Utils.User" to be found.
    /// </summary>
    static string GetDocumentationName(Type type) => type.FullName?.Replace('+', '.');

    static string Describe(Type type)
    {
        var text = new StringBuilder($"{type.Name}\n    {GetSummary(type)}\n");
        // This instance only supplies the initial values of fields. The constructor may be
        // non-public, but it must take no parameters, or this throws.
        object defaults = Activator.CreateInstance(type, true);
        // What every component has, such as "enabled", needs no repetition.
        foreach (var member in Members.Get(type).All.Where(m => IsSettable(m) && m.Info.DeclaringType.Assembly != typeof(object).Assembly && !m.Info.DeclaringType.IsAssignableFrom(typeof(VexelBehavior))))
        {
            bool isField = member.Info is FieldInfo;
            string summary = summaries.GetValueOrDefault($"{(isField ? 'F' : 'P')}:{GetDocumentationName(member.Info.DeclaringType)}.{member.Name}");
            text.AppendLine($"    {member.Name}: {DescribeType(member.Type)}{(isField ? FormatDefault(member.Get(defaults)) : "")}{(summary == null ? "" : $". {summary}")}");
        }
        return text.ToString();
    }

    /// <summary>
    /// A list counts even when its member cannot be assigned.
    /// </summary>
    static bool IsSettable(Member member) => (member.CanSet || Values.IsList(member.Type, out _)) && !typeof(Delegate).IsAssignableFrom(member.Type);

    /// <summary>
    /// Lists and nullable types are unwrapped by recursion, so a list of nullable Vector2 reads
    /// "list of x y".
    /// </summary>
    static string DescribeType(Type type) =>
        Values.IsList(type, out var entry) ? $"list of {DescribeType(entry)}"
        : Nullable.GetUnderlyingType(type) is { } value ? DescribeType(value)
        : type.IsEnum ? string.Join(" | ", Enum.GetNames(type))
        : type == typeof(float) || type == typeof(double) || type == typeof(int) ? "number"
        : type == typeof(bool) ? "yes | no"
        : type == typeof(string) ? "text"
        : type == typeof(Vector2) ? "x y" : type == typeof(Vector3) ? "x y z"
        : type.Name;

    /// <summary>
    /// Gives an empty text for null, false, zero and collections, so the reference shows no default
    /// for them. An enum whose value is zero is not equal to the number 0 and still prints its
    /// name.
    /// </summary>
    static string FormatDefault(object value) => value switch
    {
        null or "" or false or 0 or 0f or 0.0 or IEnumerable and not string => "",
        true => " = yes",
        Vector2 v => v == default ? "" : FormattableString.Invariant($" = {v.X} {v.Y}"),
        Vector3 v => v == default ? "" : FormattableString.Invariant($" = {v.X} {v.Y} {v.Z}"),
        string or Enum or IFormattable => FormattableString.Invariant($" = {value}"),
        _ => "",
    };

    [GeneratedRegex(@"\s+")]
    private static partial Regex Whitespace();
}
