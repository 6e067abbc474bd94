/*
 * Derives pixel density and physical size from the largest resolution the display lists. The first
 * access to a property measures the display and caches the result, and later accesses reuse it,
 * even if the resolution changes meanwhile. Measure works from its arguments alone and leaves the
 * cache untouched.
 */
namespace Clv;

/// <summary>The display's size in inches and its resolution, measured once per run. If the display does not report its density, a usual size is assumed.</summary>
public static class PhysicalDisplay
{
    const float DesktopInches = 23, LaptopInches = 16;
    static readonly Vector2 wideAspect = Vector2.Normalize(new Vector2(16, 9));

    public readonly record struct Metrics(Vector2 Resolution, Vector2 Dpi, Vector2 Size, bool UsesFallback);
    static Metrics? metrics;
    static Metrics Current => metrics ??= Measure(GetLargestResolution(Devices.Display), Devices.Display.DotsPerInch, Devices.Display.HasBattery ? LaptopInches : DesktopInches);

    public static float dpi => dpi3.Z;
    public static float xdpi => dpi3.X;
    public static float ydpi => dpi3.Y;
    /// <summary>Horizontal, vertical, and the mean of both.</summary>
    public static Vector3 dpi3 => new(Current.Dpi, (Current.Dpi.X + Current.Dpi.Y) / 2);
    public static Vector2 resolution => Current.Resolution;
    public static Vector2 size => Current.Size;
    public static float diagonal => Current.Size.Length();
    public static bool usingFallback => Current.UsesFallback;

    static Vector2 GetLargestResolution(DisplayState display)
    {
        var resolutions = display.Resolutions.Select(r => new Vector2(r.width, r.height)).ToList();
        // MaxBy compares squared pixel diagonals, and would return no usable size for an empty
        // list, hence the display's own width and height.
        return resolutions.Count == 0 ? new Vector2(display.Width, display.Height) : resolutions.MaxBy(r => r.LengthSquared());
    }

    public static Metrics Measure(Vector2 resolution, float density, float fallbackDiagonal)
    {
        if (density > 0) return new(resolution, new Vector2(density), resolution / density, false);
        // The unit-length 16:9 vector makes the fallback the diagonal: 23 inches give about 20.05
        // by 11.28, so 1920x1080 yields about 95.8 dpi on both axes. Other aspect ratios yield
        // unequal densities.
        var size = wideAspect * fallbackDiagonal;
        return new(resolution, resolution / size, size, true);
    }
}
