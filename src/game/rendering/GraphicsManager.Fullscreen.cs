/*
 * Flips the display mode through RequestResolution, which passes PostResolutionChange to Desktop
 * as a callback. ToggleFullscreen sets changingResolution and ignores further calls until
 * PostResolutionChange clears it. It stores the size being left, so that the next switch can
 * restore it.
 */
namespace Clv;

// Switching between window and full screen, and back to the previous window size.
public partial class GraphicsManager
{
    public static bool changingResolution;
    /// <summary>
    /// A width of 0 means that no size has been stored yet, which makes ToggleFullscreen choose a
    /// default.
    /// </summary>
    static (int width, int height) lastWindowSize, lastFullscreenSize;

    public static void ToggleFullscreenSimple() => RequestResolution((Devices.Display.Width, Devices.Display.Height));

    public static void ToggleFullscreen()
    {
        if (changingResolution) return;
        changingResolution = true;
        var display = Devices.Display;
        (int width, int height) currentSize = (display.Width, display.Height), largestSize = display.Resolutions.Count > 0 ? display.Resolutions[^1] : currentSize;
        if (display.IsFullScreen)
        {
            lastFullscreenSize = currentSize;
            RequestResolution(lastWindowSize.width != 0 ? lastWindowSize : GetDefaultWindowSize(largestSize.height));
        }
        else
        {
            lastWindowSize = currentSize;
            RequestResolution(lastFullscreenSize.width != 0 ? lastFullscreenSize : largestSize);
        }
    }

    /// <summary>
    /// A largest height of 1440 gives a 1280 by 720 window, 2160 gives 1920 by 1080.
    /// </summary>
    static (int, int) GetDefaultWindowSize(int displayHeight) => displayHeight switch
    {
        > 2047 => (1920, 1080),
        >= 1024 => (1280, 720),
        >= 600 => (960, 540),
        _ => (640, 480),
    };

    static void RequestResolution((int width, int height) size) =>
        Desktop.SetResolution(size.width, size.height, !Devices.Display.IsFullScreen, 0, PostResolutionChange, null);
}
