namespace Clv.UI;

// Brightness and frame rate take effect immediately, all other video options when they are saved.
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
        FrameRateChoice(),
        Choice("epoch", null, "Epoch", () => modifiedEpochIndex = (int)settings.preferredEpoch, v => modifiedEpochIndex = v, () => GameSettings.CanChooseEpoch),
        new EnumField
        {
            name = "resolution",
            getCount = () => resolutionOptions.Count, getIndexDisplayText = i => $"{resolutionOptions[i].width}×{resolutionOptions[i].height}",
            getSelectedIndex = GetCurrentResolutionIndex, setSelectedIndex = v => modifiedResolutionIndex = v,
            getAvailable = IsDesktopPlatform,
            getSource = GetDisplayMode,
            displayOptions = new DisplayOptions { leftToRightTextRequired = true },
        },
        Choice("vsync", null, "VSync", () => modifiedVsyncIndex = settings.vSyncCount, v => modifiedVsyncIndex = v, IsDesktopPlatform),
        FullscreenToggle(),
    ];

    ToggleField FullscreenToggle()
    {
        var field = Toggle("fullscreen", "video:fullscreen", () => modifiedFullscreen = display.FullScreen, v => modifiedFullscreen = v, IsDesktopPlatform);
        field.getSource = GetDisplayMode;
        return field;
    }

    /// <summary>Source of the resolution and full screen fields: the player may resize the window while the page is open.</summary>
    static object GetDisplayMode() => (display.Width, display.Height, display.FullScreen);

    static void PreviewBrightness(float value)
    {
        GraphicsManager.brightness = value;
        if (!GraphicsManager.main.Exists()) return;
        GraphicsManager.main.refreshTexture = true;
        GraphicsManager.main.UpdateTextureCheck();
    }

    /// <summary>A stored frame rate that is not among the options is shown as the default. It stays in effect until the player selects another rate, and cancelling restores it.</summary>
    EnumField FrameRateChoice() => RestoreExactly(Choice("framerate", null, "FrameRate", GetCurrentFrameRateIndex, SetFrameRateIndex), () => settings.targetFrameRate, SetFrameRate);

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

    /// <summary>Returns the index of the current resolution. The size of a manually resized window is added to the display's resolutions.</summary>
    int GetCurrentResolutionIndex()
    {
        var currentResolution = (display.Width, display.Height);
        if (!resolutionOptions.Contains(currentResolution)) resolutionOptions = [.. display.Resolutions.Append(currentResolution).Distinct()];
        return modifiedResolutionIndex = resolutionOptions.IndexOf(currentResolution);
    }

    void ApplyVideoSettings()
    {
        if (IsDesktopPlatform())
        {
            settings.vSyncCount = modifiedVsyncIndex;
            GameSettings.ApplyVSyncSettings();
            ApplyDisplayMode();
        }
        GameSettings.SaveSettings();
        if (GameSettings.CanChooseEpoch) ApplyEpoch((Epoch)modifiedEpochIndex);
    }

    /// <summary>Saves the selected style. A style other than the current one takes effect after a restart, which the player has to confirm.</summary>
    void ApplyEpoch(Epoch chosen)
    {
        if (chosen == settings.preferredEpoch) return;
        if (chosen == settings.epoch) SavePreference();
        else uiManager.ShowPopup(_("popup:epoch-change"), new PopupOptions { onConfirm = SavePreference, onCancel = () => { } });

        void SavePreference()
        {
            settings.preferredEpoch = chosen;
            GameSettings.SaveSettings();
        }
    }

    void ApplyDisplayMode()
    {
        // Compare with the initial selection, not with the current size: the player may have resized the window while the page was open.
        bool isResolutionChanged = modifiedResolutionIndex != ((EnumField)videoMenu.GetField("resolution")).initialSelectedIndex;
        if (!isResolutionChanged && modifiedFullscreen == display.FullScreen) return;
        var (width, height) = isResolutionChanged ? resolutionOptions[modifiedResolutionIndex] : (display.Width, display.Height);
        display.Request(width, height, modifiedFullscreen);
    }

    void ResetVideoOptions()
    {
        PreviewBrightness(1);
        SetFrameRate(-1);
        videoMenu.RefreshView();
    }
}
