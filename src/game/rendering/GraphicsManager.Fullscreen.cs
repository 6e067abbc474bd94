namespace Clv;

// Switching between window and full screen, and back to the previous window size.
public partial class GraphicsManager
{
    public static bool changingResolution;
    static (int width, int height) lastWindowed, lastFullscreen;

    public static void ToggleFullscreenSimple() => Request((Devices.Display.Width, Devices.Display.Height));

    public static void ToggleFullscreen()
    {
        if (changingResolution) return;
        changingResolution = true;
        var display = Devices.Display;
        (int width, int height) current = (display.Width, display.Height), largest = display.Resolutions.Count > 0 ? display.Resolutions[^1] : current;
        if (display.IsFullScreen)
        {
            lastFullscreen = current;
            Request(lastWindowed.width != 0 ? lastWindowed : GetDefaultWindowSize(largest.height));
        }
        else
        {
            lastWindowed = current;
            Request(lastFullscreen.width != 0 ? lastFullscreen : largest);
        }
    }

    static (int, int) GetDefaultWindowSize(int displayHeight) => displayHeight switch
    {
        > 2047 => (1920, 1080),
        >= 1024 => (1280, 720),
        >= 600 => (960, 540),
        _ => (640, 480),
    };

    static void Request((int width, int height) size) =>
        Desktop.SetResolution(size.width, size.height, !Devices.Display.IsFullScreen, 0, PostResolutionChange, null);
}
