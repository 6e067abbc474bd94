namespace Clv;

public static class DebugUtils
{
    /// <summary>Notes a value for developers, whatever the mode.</summary>
    public static void Set(string key, object val) => (DebugManager.props ??= [])[key] = val?.ToString() ?? "";

    public static string ToList(System.Collections.IEnumerable items) => string.Join(", ", items.Cast<object>());
}
