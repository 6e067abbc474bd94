namespace Clv.UI;

// Brightness and frame rate show at once; style, size and full screen change when the player keeps them.
public partial class MainMenu
{
    string[] resolutionOptions;
    int modifiedFrameRateIndex, modifiedEpochIndex, modifiedResolutionIndex, modifiedVsyncIndex;
    bool modifiedFullscreen;

    static DisplayState display => Devices.Display;

    FormField[] VideoFields() =>
    [
        Number("brightness", "video:brightness", 0, 4, 0.1f, () => GraphicsManager.brightness, PreviewBrightness,
            new DisplayOptions { displayNumericalValue = true, displayDecimalPlaces = 1, textFilter = "capitalize" }),
        Choice("framerate", null, "FrameRate", GetCurrentFrameRateIndex, PreviewFrameRateIndex),
        Choice("epoch", null, "Epoch", () => modifiedEpochIndex = (int)settings.epoch, v => modifiedEpochIndex = v, () => !Machine.IsMobile && GameSettings.ClassicExists),
        new EnumField
        {
            name = "resolution",
            getCount = () => GetResolutionOptions().Length, getIndexDisplayText = i => GetResolutionOptions()[i],
            getSelectedIndex = GetCurrentResolutionIndex, setSelectedIndex = v => modifiedResolutionIndex = v,
            getAvailable = IsDesktopPlatform,
            displayOptions = new DisplayOptions { leftToRightTextRequired = true },
        },
        Choice("vsync", null, "VSync", () => modifiedVsyncIndex = settings.vSyncCount, v => modifiedVsyncIndex = v, IsDesktopPlatform),
        Toggle("fullscreen", "video:fullscreen", () => modifiedFullscreen = display.FullScreen, v => modifiedFullscreen = v, IsDesktopPlatform),
    ];

    static void PreviewBrightness(float value)
    {
        GraphicsManager.brightness = value;
        if (!GraphicsManager.main.Exists()) return;
        GraphicsManager.main.refreshTexture = true;
        GraphicsManager.main.UpdateTextureCheck();
    }

    /// <summary>A rate that nobody offers shows as the usual one, and stays in the settings until the player chooses.</summary>
    int GetCurrentFrameRateIndex() => modifiedFrameRateIndex = Math.Max(Array.IndexOf(GameSettings.frameRateOptions, settings.targetFrameRate), 0);

    void PreviewFrameRateIndex(int index)
    {
        modifiedFrameRateIndex = index;
        GameSettings.PreviewFrameRate(GameSettings.frameRateOptions[index]);
    }

    static string Describe((int width, int height) size) => $"{size.width}×{size.height}";
    string[] GetResolutionOptions() => resolutionOptions ??= display.Resolutions.Select(Describe).Distinct().ToArray();

    int GetCurrentResolutionIndex()
    {
        int index = Array.IndexOf(GetResolutionOptions(), Describe((display.Width, display.Height)));
        return modifiedResolutionIndex = index >= 0 ? index : GetResolutionOptions().Length - 1;
    }

    void ApplyVideoSettings()
    {
        if (modifiedFrameRateIndex != Math.Max(Array.IndexOf(GameSettings.frameRateOptions, settings.targetFrameRate), 0))
            settings.targetFrameRate = GameSettings.frameRateOptions[modifiedFrameRateIndex];
        if (IsDesktopPlatform())
        {
            settings.vSyncCount = modifiedVsyncIndex;
            GameSettings.ApplyVSyncSettings();
            ApplyScreen();
        }
        GameSettings.SaveSettings();
    }

    void ApplyScreen()
    {
        string wanted = GetResolutionOptions()[modifiedResolutionIndex];
        var (width, height) = display.Resolutions.Find(size => Describe(size) == wanted);
        if (modifiedFullscreen != display.FullScreen || (width, height) != (display.Width, display.Height)) display.Request(width, height, modifiedFullscreen);
    }

    void ResetVideoOptions()
    {
        PreviewBrightness(1);
        settings.targetFrameRate = -1;
        GameSettings.PreviewFrameRate(-1);
        videoMenu.RefreshView();
    }
}
