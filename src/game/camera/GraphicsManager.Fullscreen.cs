/*
 * Switches between window and fullscreen. ToggleFullscreen stores the size it leaves and requests
 * the one last used in the other mode, while ToggleFullscreenSimple keeps the current size. Both
 * go through Request.
 */
namespace Clv;

// From the window to the whole display, and back to the size that the window had.
public partial class GraphicsManager
{
    public static bool changingResolution;
    static (int width, int height) lastWindowed, lastFullscreen;

    public static void ToggleFullscreenSimple() => Request(Devices.Display.Width, Devices.Display.Height, !Devices.Display.FullScreen);

    public static void ToggleFullscreen()
    {
        // While the flag is set, a repeated call cannot overwrite the stored sizes.
        if (changingResolution) return;
        changingResolution = true;
        var display = Devices.Display;
        var now = (display.Width, display.Height);
        var largest = display.Resolutions.Count > 0 ? display.Resolutions[^1] : now;
        var (width, height) = display.FullScreen
            ? Remember(ref lastFullscreen, now, lastWindowed, WindowWithin(largest.height))
            : Remember(ref lastWindowed, now, lastFullscreen, largest);
        Request(width, height, !display.FullScreen);
    }

    /// <summary>Keeps the present size, and answers the one to return to.</summary>
    static (int, int) Remember(ref (int width, int height) present, (int, int) now, (int width, int height) other, (int, int) otherwise)
    {
        present = now;
        // Width 0 means that no size was stored for the other mode yet.
        return other.width != 0 ? other : otherwise;
    }

    static (int, int) WindowWithin(int lines) => lines switch
    {
        > 2047 => (1920, 1080),
        >= 1024 => (1280, 720),
        >= 600 => (960, 540),
        _ => (640, 480),
    };

    static void Request(int width, int height, bool fullscreen) => Desktop.SetResolution(width, height, fullscreen, 0, PostResolutionChange, null);
}
