namespace Clv;

/// <summary>The screen in inches.</summary>
public static class PhysicalDisplay
{
    public static float dpi => dpi3.Z;
    public static float xdpi => dpi3.X;
    public static float ydpi => dpi3.Y;
    /// <summary>Across, down, and their mean.</summary>
    public static Vector3 dpi3 => new(96);
    public static Vector2 resolution => new(1920, 1080);
    public static Vector2 size => resolution / 96;
    public static float diagonal => size.Length();
    /// <summary>The display did not tell its density: a usual size was assumed.</summary>
    public static bool usingFallback => true;
}
