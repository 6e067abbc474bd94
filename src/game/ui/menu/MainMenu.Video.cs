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

    /// <summary>The player may resize the window while the page is open.</summary>
    static object GetScreen() => (display.Width, display.Height, display.FullScreen);

    static void PreviewBrightness(float value)
    {
        GraphicsManager.brightness = value;
        if (!GraphicsManager.main.Exists()) return;
        GraphicsManager.main.refreshTexture = true;
        GraphicsManager.main.UpdateTextureCheck();
    }

    /// <summary>A stored frame rate that is not among the options is shown as the default. It stays in effect until the player selects another one, and cancelling restores it.</summary>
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

    /// <summary>Returns the index of the current resolution. The size of a manually resized window is added to the display's resolutions.</summary>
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

    /// <summary>Saves the selected style. A style other than the current one takes effect after a restart, which the player has to confirm.</summary>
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
        // Compare with the initial selection, not with the current size: the player may have resized the window while the page was open.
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
