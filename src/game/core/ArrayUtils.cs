using System.Reflection;

namespace Clv;

/// <summary>Changed copies of arrays.</summary>
public static class ArrayUtils
{
    public static T[] Append<T>(T[] arr, T a) => [.. arr, a];
    public static T[] Prepend<T>(T[] arr, T a) => [a, .. arr];
    public static T[] Filter<T>(T[] arr, Predicate<T> pred) => Array.FindAll(arr, pred);
    public static U[] Map<T, U>(T[] arr, Converter<T, U> f) => Array.ConvertAll(arr, f);
    public static U Fold<T, U>(T[] arr, U init, Func<U, T, U> f) => arr.Aggregate(init, f);

    /// <summary>Without the first one that equals a.</summary>
    public static T[] Remove<T>(T[] arr, T a)
    {
        int at = Array.IndexOf(arr, a);
        return at < 0 ? [.. arr] : [.. arr[..at], .. arr[(at + 1)..]];
    }

    public static T[] RemoveEnum<T>(T[] arr, T a) => Remove(arr, a);
    public static T[] Slice<T>(T[] arr, int start, int length) => arr[start..(start + length)];
}

public static class TypeUtils
{
    /// <summary>Any type of ours by its name, or null.</summary>
    public static Type GetType(string typeName) => Types.Find(typeName, typeof(object));
}

public static class SceneObjectUtils
{
    public const BindingFlags defaultBindingFlags = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>Adds a component like another one, with the same settings.</summary>
    public static T AddComponent<T>(Node go, T toAdd, BindingFlags flags = defaultBindingFlags) where T : Component =>
        Clone((T)go.Add(toAdd.GetType()), toAdd, flags);

    /// <summary>Takes over what the flags select; null when the two are not of one type.</summary>
    public static T Clone<T>(T comp, T other, BindingFlags flags = defaultBindingFlags) where T : Component
    {
        var type = comp.GetType();
        if (type != other.GetType()) return null;
        foreach (var property in type.GetProperties(flags).Where(p => p.CanWrite && p.CanRead))
        {
            try
            {
                property.SetValue(comp, property.GetValue(other));
            }
            catch (TargetInvocationException)
            {
                // A property that cannot be set now keeps its value.
            }
        }
        foreach (var field in type.GetFields(flags)) field.SetValue(comp, field.GetValue(other));
        return comp;
    }
}
