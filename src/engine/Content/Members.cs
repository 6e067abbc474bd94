/*
 * Gives fields and properties one common form, so that content readers and the copier can get and
 * set them by name through reflection. Members.Get builds the table for a type on first use and
 * returns the cached one afterwards.
 */
using System.Reflection;

namespace Engine;

/// <summary>A public field or property, which scene files and clips use by name.</summary>
public sealed class Member
{
    /// <summary>
    /// Each constructor sets just one of these two, and Get, Set and Info branch on which is not
    /// null.
    /// </summary>
    readonly FieldInfo asField;
    readonly PropertyInfo asProperty;

    public string Name { get; }
    public Type Type { get; }
    /// <summary>
    /// False for readonly fields and for properties without a public setter. FieldReader and Copier
    /// then refill the existing list instead of assigning a new one.
    /// </summary>
    public bool CanSet { get; }

    internal Member(FieldInfo info)
    {
        asField = info;
        (Name, Type, CanSet) = (info.Name, info.FieldType, !info.IsInitOnly);
    }

    internal Member(PropertyInfo info)
    {
        asProperty = info;
        (Name, Type, CanSet) = (info.Name, info.PropertyType, info.SetMethod?.IsPublic == true);
    }

    public MemberInfo Info => (MemberInfo)asField ?? asProperty;
    public object Get(object owner) => asField != null ? asField.GetValue(owner) : asProperty.GetValue(owner);
    public void Set(object owner, object value)
    {
        if (asField != null) asField.SetValue(owner, value);
        else asProperty.SetValue(owner, value);
    }
}

/// <summary>The public fields and properties of a type.</summary>
public sealed class Members
{
    static readonly Dictionary<Type, Members> cache = [];
    readonly Dictionary<string, Member> all = [];

    public static Members Get(Type type) => cache.TryGetValue(type, out var found) ? found : cache[type] = new Members(type);

    Members(Type type)
    {
        // The most derived class comes first, so that a redefined member wins.
        for (var t = type; t != null && t != typeof(object); t = t.BaseType)
        {
            const BindingFlags DeclaredMembers = BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly;
            // TryAdd keeps the first member of a name, which is why DeclaredOnly and the walk from
            // derived to base matter.
            foreach (var field in t.GetFields(DeclaredMembers)) all.TryAdd(field.Name, new Member(field));
            foreach (var property in t.GetProperties(DeclaredMembers))
                if (property.GetIndexParameters().Length == 0 && property.CanRead) all.TryAdd(property.Name, new Member(property));
        }
    }

    /// <summary>
    /// Returns null for an unknown name, which callers turn into a message with a suggestion.
    /// </summary>
    public Member this[string name] => all.GetValueOrDefault(name);
    public IEnumerable<Member> All => all.Values;
    public IEnumerable<string> Names => all.Keys;
}
