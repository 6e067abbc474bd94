using System.Collections;
using System.Reflection;

namespace Engine;

/// <summary>Static fields outlive scenes. Those that refer to a destroyed object are set to null when a scene ends.</summary>
static class StaticFields
{
    static List<FieldInfo> fields;
    static List<FieldInfo> Fields => fields ??= FindFields();

    public static void Find() => _ = Fields;

    public static void ForgetDestroyed()
    {
        foreach (var field in Fields)
            if (field.GetValue(null) is IDestroyable { IsDestroyed: true }) field.SetValue(null, null);
    }

    static List<FieldInfo> FindFields()
    {
        var found = new List<FieldInfo>();
        foreach (var type in TypeRegistry.All)
        {
            if (type.ContainsGenericParameters) continue;
            foreach (var field in type.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
            {
                var kind = field.FieldType;
                if (field.IsLiteral || field.IsInitOnly || kind.IsValueType || kind == typeof(string) || typeof(IEnumerable).IsAssignableFrom(kind)) continue;
                if (kind.IsInterface || kind == typeof(object) || typeof(IDestroyable).IsAssignableFrom(kind)) found.Add(field);
            }
        }
        return found;
    }
}
