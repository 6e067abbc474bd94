namespace Clv;

/// <summary>Array helpers. None of them changes the array that it is given.</summary>
public static class ArrayUtils
{
    public static T[] Append<T>(T[] arr, T a) => [.. arr, a];
    public static T[] Prepend<T>(T[] arr, T a) => [a, .. arr];
    public static T[] Filter<T>(T[] arr, Predicate<T> pred) => Array.FindAll(arr, pred);
    public static U[] Map<T, U>(T[] arr, Converter<T, U> f) => Array.ConvertAll(arr, f);
    public static U Fold<T, U>(T[] arr, U init, Func<U, T, U> f) => arr.Aggregate(init, f);

    /// <summary>Returns a copy without the first element that equals <paramref name="a"/>.</summary>
    public static T[] Remove<T>(T[] arr, T a)
    {
        int index = Array.IndexOf(arr, a);
        return index < 0 ? [.. arr] : [.. arr[..index], .. arr[(index + 1)..]];
    }

    public static T[] RemoveEnum<T>(T[] arr, T a) => Remove(arr, a);
    public static T[] Slice<T>(T[] arr, int start, int length) => arr[start..(start + length)];
}

public static class TypeUtils
{
    /// <summary>Finds a registered type by its name. Null when there is none.</summary>
    public static Type GetType(string typeName) => TypeRegistry.Find(typeName, typeof(object));
}
