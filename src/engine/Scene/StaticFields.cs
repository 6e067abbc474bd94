/*
 * Nulls static references to destroyed objects whenever Stage clears a scene. Reflection over
 * TypeRegistry.All picks the candidate fields once, on first use or through Preload, and the list
 * is then kept. Assemblies therefore have to be registered before that, or their fields are not
 * covered.
 */
using System.Collections;
using System.Reflection;

namespace Engine;

/// <summary>Static fields outlive scenes. Those that refer to a destroyed object are set to null when a scene ends, unless they are read-only.</summary>
static class StaticFields
{
    static List<FieldInfo> fields;
    static List<FieldInfo> Fields => fields ??= FindFields();

    public static void Preload() => _ = Fields;

    public static void ClearDestroyed()
    {
        foreach (var field in Fields)
            if (field.GetValue(null) is IDestroyable { IsDestroyed: true }) field.SetValue(null, null);
    }

    static List<FieldInfo> FindFields()
    {
        var found = new List<FieldInfo>();
        foreach (var type in TypeRegistry.All)
        {
            // Reflection cannot read a static field of a generic type without its type arguments.
            if (type.ContainsGenericParameters) continue;
            foreach (var field in type.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
            {
                var fieldType = field.FieldType;
                if (field.IsLiteral || field.IsInitOnly || fieldType.IsValueType || fieldType == typeof(string) || typeof(IEnumerable).IsAssignableFrom(fieldType)) continue;
                // An interface or object field may hold a destroyable object, so ClearDestroyed
                // tests the value itself.
                if (fieldType.IsInterface || fieldType == typeof(object) || typeof(IDestroyable).IsAssignableFrom(fieldType)) found.Add(field);
            }
        }
        return found;
    }
}
