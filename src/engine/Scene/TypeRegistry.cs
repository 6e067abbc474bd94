using System.Reflection;

namespace Engine;

/// <summary>The types of engine and game by name, as scene files and scripts use them.</summary>
public static class TypeRegistry
{
    static readonly List<Assembly> assemblies = [typeof(TypeRegistry).Assembly];
    static Type[] all;
    static ILookup<string, Type> byName;

    /// <summary>The game and its tests register their assemblies at the start.</summary>
    public static void Register(Assembly assembly)
    {
        if (assemblies.Contains(assembly)) return;
        assemblies.Add(assembly);
        all = null;
    }

    public static IReadOnlyList<Type> All
    {
        get
        {
            if (all != null) return all;
            all = assemblies.SelectMany(a => a.GetTypes()).Where(t => !t.Name.StartsWith('<')).ToArray();
            byName = all.ToLookup(t => t.Name);
            return all;
        }
    }

    /// <summary>Finds a component, or another class with this base type, by name; "Modern.MenuWindow" distinguishes types with the same name. Returns null if there is none, and throws if there are several.</summary>
    public static Type Find(string name, Type baseType = null)
    {
        _ = All;
        int dot = name.LastIndexOf('.');
        var found = byName[name[(dot + 1)..]].Where(t => (baseType ?? typeof(Component)).IsAssignableFrom(t) && !t.IsAbstract
            && (dot < 0 || (t.FullName ?? "").Replace('+', '.').EndsWith("." + name) || t.FullName == name)).ToList();
        // A nested helper class does not hide a top-level class with the same name.
        if (dot < 0 && found.Count(t => !t.IsNested) == 1) found.RemoveAll(t => t.IsNested);
        if (found.Count > 1) throw new AmbiguousMatchException($"\"{name}\" is ambiguous: {string.Join(" or ", found.Select(t => t.FullName))}");
        return found.FirstOrDefault();
    }
}
