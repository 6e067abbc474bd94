namespace Clv;

public static class DebugUtils
{
    public static bool FitWidth = true, FitHeight;
    public static readonly Colour emptyColor = new(0, 0, 0, 0);
    /// <summary>Stands in for <see cref="activeCamera"/> when set.</summary>
    public static Camera camera;

    public static Camera activeCamera => camera.Alive() ?? Cameras.Main;

    /// <summary>Shows a value in the debug overlay, whatever the mode.</summary>
    public static void Set(string key, object val) => (DebugManager.props ??= [])[key] = val?.ToString() ?? "";

    public static string ToList(System.Collections.IEnumerable items) => string.Join(", ", items.Cast<object>());
}
