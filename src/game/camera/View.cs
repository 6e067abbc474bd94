namespace Clv;

/// <summary>Size of the screen in game pixels. Each of them can cover several display pixels.</summary>
public static class View
{
    public static int width = Devices.Display.Width, height = Devices.Display.Height;
    public static float aspect = width / (float)height;
    /// <summary>Size of a game pixel in viewport coordinates.</summary>
    public static Vector2 frag = new(1f / width, 1f / height);
    /// <summary>Game pixels per display pixel.</summary>
    public static float factor = 1;
}
