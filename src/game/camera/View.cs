namespace Clv;

/// <summary>The size of the picture in its own pixels, which may be larger than those of the display.</summary>
public static class View
{
    public static int width = Devices.Display.Width, height = Devices.Display.Height;
    public static float aspect = width / (float)height;
    /// <summary>One pixel as a share of the picture.</summary>
    public static Vector2 frag = new(1f / width, 1f / height);
    /// <summary>1 / pixel factor.</summary>
    public static float factor = 1;
}
