namespace Clv;

/// <summary>The display's size in inches and its resolution, measured once per run. If the display does not report its density, a usual size is assumed.</summary>
public static class PhysicalDisplay
{
    const float DesktopInches = 23, LaptopInches = 16;
    static readonly Vector2 wide = Vector2.Normalize(new Vector2(16, 9));

    public readonly record struct Metrics(Vector2 Resolution, Vector2 Dpi, Vector2 Size, bool UsingFallback);
    static Metrics? metrics;
    static Metrics Collected => metrics ??= Measure(Largest(Devices.Display), Devices.Display.DotsPerInch, Devices.Display.HasBattery ? LaptopInches : DesktopInches);

    public static float dpi => dpi3.Z;
    public static float xdpi => dpi3.X;
    public static float ydpi => dpi3.Y;
    /// <summary>Horizontal, vertical, and the mean of both.</summary>
    public static Vector3 dpi3 => new(Collected.Dpi, (Collected.Dpi.X + Collected.Dpi.Y) / 2);
    public static Vector2 resolution => Collected.Resolution;
    public static Vector2 size => Collected.Size;
    public static float diagonal => Collected.Size.Length();
    public static bool usingFallback => Collected.UsingFallback;

    static Vector2 Largest(DisplayState display)
    {
        var all = display.Resolutions.Select(r => new Vector2(r.width, r.height)).ToList();
        return all.Count == 0 ? new Vector2(display.Width, display.Height) : all.MaxBy(r => r.LengthSquared());
    }

    public static Metrics Measure(Vector2 resolution, float density, float usualDiagonal)
    {
        if (density > 0) return new(resolution, new Vector2(density), resolution / density, false);
        var size = wide * usualDiagonal;
        return new(resolution, resolution / size, size, true);
    }
}
