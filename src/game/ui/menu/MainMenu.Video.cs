namespace Clv.UI;

// Brightness and frame rate take effect immediately, the style at the next start, and all other video options when they are saved.
public partial class MainMenu
{
    List<(int width, int height)> resolutionOptions = [];
    int modifiedEpochIndex, modifiedResolutionIndex, modifiedVsyncIndex;
    bool modifiedFullscreen;

    static DisplayState Display => Devices.Display;

    FormField[] CreateVideoFields() =>
    [
        CreateNumber("brightness", "video:brightness", 0, 4, 0.1f, () => GraphicsManager.brightness, PreviewBrightness,
            new DisplayOptions { displayNumericalValue = true, displayDecimalPlaces = 1, textFilter = "capitalize" }),
        CreateFrameRateChoice(),
        CreateChoice("epoch", null, "Epoch", () => modifiedEpochIndex = (int)Settings.PreferredEpoch, v => modifiedEpochIndex = v, () => GameSettings.CanChooseEpoch),
        new EnumField
        {
            name = "resolution",
            getCount = () => resolutionOptions.Count, getIndexDisplayText = i => $"{resolutionOptions[i].width}×{resolutionOptions[i].height}",
            getSelectedIndex = GetCurrentResolutionIndex, setSelectedIndex = v => modifiedResolutionIndex = v,
            getAvailable = IsDesktopPlatform,
            getSource = GetDisplayMode,
            displayOptions = new DisplayOptions { leftToRightTextRequired = true },
        },
        CreateChoice("vsync", null, "VSync", () => modifiedVsyncIndex = Settings.vSyncCount, v => modifiedVsyncIndex = v, IsDesktopPlatform),
        CreateFullscreenToggle(),
    ];

    ToggleField CreateFullscreenToggle()
    {
        var field = CreateToggle("fullscreen", "video:fullscreen", () => modifiedFullscreen = Display.IsFullScreen, v => modifiedFullscreen = v, IsDesktopPlatform);
        field.getSource = GetDisplayMode;
        return field;
    }

    /// <summary>Source of the resolution and full screen fields: the player may resize the window while the page is open.</summary>
    static object GetDisplayMode() => (Display.Width, Display.Height, Display.IsFullScreen);

    static void PreviewBrightness(float value)
    {
        GraphicsManager.brightness = value;
        if (!GraphicsManager.main.Exists()) return;
        GraphicsManager.main.refreshTexture = true;
        GraphicsManager.main.UpdateTextureCheck();
    }

    /// <summary>A stored frame rate that is not among the options is shown as the default. It stays in effect until the player selects another rate, and cancelling restores it.</summary>
    EnumField CreateFrameRateChoice() => RestoreExactly(CreateChoice("framerate", null, "FrameRate", GetCurrentFrameRateIndex, SetFrameRateIndex), () => Settings.targetFrameRate, SetFrameRate);

    static int GetCurrentFrameRateIndex() => Math.Max(Array.IndexOf(GameSettings.frameRateOptions, Settings.targetFrameRate), 0);

    static void SetFrameRateIndex(int index)
    {
        if (index != GetCurrentFrameRateIndex()) SetFrameRate(GameSettings.frameRateOptions[index]);
    }

    static void SetFrameRate(int rate)
    {
        Settings.targetFrameRate = rate;
        GameSettings.ApplyFrameRate();
    }

    /// <summary>Selects the current resolution and returns its index. The size of a manually resized window is added to the display's resolutions.</summary>
    int GetCurrentResolutionIndex()
    {
        var currentResolution = (Display.Width, Display.Height);
        if (!resolutionOptions.Contains(currentResolution)) resolutionOptions = [.. Display.Resolutions.Append(currentResolution).Distinct()];
        return modifiedResolutionIndex = resolutionOptions.IndexOf(currentResolution);
    }

    void ApplyVideoSettings()
    {
        if (IsDesktopPlatform())
        {
            Settings.vSyncCount = modifiedVsyncIndex;
            GameSettings.ApplyVSyncSettings();
            ApplyDisplayMode();
        }
        GameSettings.SaveSettings();
        if (GameSettings.CanChooseEpoch) ApplyEpoch((Epoch)modifiedEpochIndex);
    }

    /// <summary>Saves the selected style. If it differs from the current one, the player first has to confirm a message: the style will change at the next start.</summary>
    void ApplyEpoch(Epoch chosen)
    {
        if (chosen == Settings.PreferredEpoch) return;
        if (chosen == Settings.epoch) SavePreference();
        else uiManager.ShowPopup(_("popup:epoch-change"), new PopupOptions { onConfirm = SavePreference, onCancel = () => { } });

        void SavePreference()
        {
            Settings.PreferredEpoch = chosen;
            GameSettings.SaveSettings();
        }
    }

    void ApplyDisplayMode()
    {
        // Compare with the initial selection, not with the current size: the player may have resized the window while the page was open.
        bool isResolutionChanged = modifiedResolutionIndex != ((EnumField)videoMenu.GetField("resolution")).initialSelectedIndex;
        if (!isResolutionChanged && modifiedFullscreen == Display.IsFullScreen) return;
        var (width, height) = isResolutionChanged ? resolutionOptions[modifiedResolutionIndex] : (Display.Width, Display.Height);
        Display.Request(width, height, modifiedFullscreen);
    }

    void ResetVideoOptions()
    {
        PreviewBrightness(1);
        SetFrameRate(-1);
        videoMenu.RefreshView();
    }
}
