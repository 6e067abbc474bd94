namespace Clv.UI;

// Brightness and frame rate work at once; style, size and full screen change when the player keeps them.
public partial class MainMenu
{
    List<(int width, int height)> resolutionOptions = [];
    int modifiedEpochIndex, modifiedResolutionIndex, modifiedVsyncIndex;
    bool modifiedFullscreen;

    static DisplayState display => Devices.Display;

    FormField[] VideoFields() =>
    [
        Number("brightness", "video:brightness", 0, 4, 0.1f, () => GraphicsManager.brightness, PreviewBrightness,
            new DisplayOptions { displayNumericalValue = true, displayDecimalPlaces = 1, textFilter = "capitalize" }),
        FrameRate(),
        Choice("epoch", null, "Epoch", () => modifiedEpochIndex = (int)settings.preferredEpoch, v => modifiedEpochIndex = v, () => GameSettings.CanChooseEpoch),
        new EnumField
        {
            name = "resolution",
            getCount = () => resolutionOptions.Count, getIndexDisplayText = i => $"{resolutionOptions[i].width}×{resolutionOptions[i].height}",
            getSelectedIndex = GetCurrentResolutionIndex, setSelectedIndex = v => modifiedResolutionIndex = v,
            getAvailable = IsDesktopPlatform,
            getSource = GetScreen,
            displayOptions = new DisplayOptions { leftToRightTextRequired = true },
        },
        Choice("vsync", null, "VSync", () => modifiedVsyncIndex = settings.vSyncCount, v => modifiedVsyncIndex = v, IsDesktopPlatform),
        FullScreen(),
    ];

    ToggleField FullScreen()
    {
        var field = Toggle("fullscreen", "video:fullscreen", () => modifiedFullscreen = display.FullScreen, v => modifiedFullscreen = v, IsDesktopPlatform);
        field.getSource = GetScreen;
        return field;
    }

    /// <summary>The window may be changed by hand while the page is open.</summary>
    static object GetScreen() => (display.Width, display.Height, display.FullScreen);

    static void PreviewBrightness(float value)
    {
        GraphicsManager.brightness = value;
        if (!GraphicsManager.main.Exists()) return;
        GraphicsManager.main.refreshTexture = true;
        GraphicsManager.main.UpdateTextureCheck();
    }

    /// <summary>A rate that nobody offers shows as the usual one; it stays until the player chooses, and undoing brings it back.</summary>
    EnumField FrameRate() => Exactly(Choice("framerate", null, "FrameRate", GetCurrentFrameRateIndex, SetFrameRateIndex), () => settings.targetFrameRate, SetFrameRate);

    static int GetCurrentFrameRateIndex() => Math.Max(Array.IndexOf(GameSettings.frameRateOptions, settings.targetFrameRate), 0);

    static void SetFrameRateIndex(int index)
    {
        if (index != GetCurrentFrameRateIndex()) SetFrameRate(GameSettings.frameRateOptions[index]);
    }

    static void SetFrameRate(int rate)
    {
        settings.targetFrameRate = rate;
        GameSettings.ApplyFrameRate();
    }

    /// <summary>A window sized by hand adds its own size to those of the display.</summary>
    int GetCurrentResolutionIndex()
    {
        var now = (display.Width, display.Height);
        if (!resolutionOptions.Contains(now)) resolutionOptions = [.. display.Resolutions.Append(now).Distinct()];
        return modifiedResolutionIndex = resolutionOptions.IndexOf(now);
    }

    void ApplyVideoSettings()
    {
        if (IsDesktopPlatform())
        {
            settings.vSyncCount = modifiedVsyncIndex;
            GameSettings.ApplyVSyncSettings();
            ApplyScreen();
        }
        GameSettings.SaveSettings();
        if (GameSettings.CanChooseEpoch) ApplyEpoch((Epoch)modifiedEpochIndex);
    }

    /// <summary>Another style is seen only when the game starts anew, and the player is told so.</summary>
    void ApplyEpoch(Epoch chosen)
    {
        if (chosen == settings.preferredEpoch) return;
        if (chosen == settings.epoch) Keep();
        else uiManager.ShowPopup(_("popup:epoch-change"), new PopupOptions { onConfirm = Keep, onCancel = () => { } });

        void Keep()
        {
            settings.preferredEpoch = chosen;
            GameSettings.SaveSettings();
        }
    }

    void ApplyScreen()
    {
        // The window may be sized by hand while the page is open.
        bool resizes = modifiedResolutionIndex != ((EnumField)videoMenu.GetField("resolution")).initialSelectedIndex;
        if (!resizes && modifiedFullscreen == display.FullScreen) return;
        var (width, height) = resizes ? resolutionOptions[modifiedResolutionIndex] : (display.Width, display.Height);
        display.Request(width, height, modifiedFullscreen);
    }

    void ResetVideoOptions()
    {
        PreviewBrightness(1);
        SetFrameRate(-1);
        videoMenu.RefreshView();
    }
}
