namespace Clv;

public static class DebugUtils
{
    /// <summary>Stores a value for the debug overlay, whether or not debug mode is on.</summary>
    public static void Set(string key, object val) => (DebugManager.props ??= [])[key] = val?.ToString() ?? "";

    public static string ToList(System.Collections.IEnumerable items) => string.Join(", ", items.Cast<object>());
}
