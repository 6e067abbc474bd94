using MenuWindow = Clv.UI.Classic.MenuWindow;

namespace Clv;

/// <summary>The pause menu's page for video settings. Brightness, vertical sync and large pixels apply at once, resolution and full screen when the player confirms them, and the style at the next start.</summary>
public class VexelMenuVideoOptions : VexelBehavior
{
    const int BrightnessSteps = 16;
    const float BrightnessStep = 0.25f;
    /// <summary>Minimum height of the screen at which the player can change the setting for large pixels.</summary>
    const int MinDownsamplingHeight = 1024;
    const char SizeSeparator = '×';
    const string Epoch = "temp:_menu-epoch", Resolution = "temp:_menu-resolution";

    public MenuWindow window;
    // Values to restore when the page is cancelled.
    public float oldBrightness;
    public bool oldDownsample;
    public int oldVSync;
    // Values that the player has selected; null for none.
    (int width, int height)? newSize;
    bool? newFullScreen;
    // State in the previous frame.
    (int width, int height, bool isFullScreen) lastDisplayState;

    static GameSettings Settings => GameSettings.main;
    static DisplayState Display => Devices.Display;

    protected override void Create()
    {
        window = Get<MenuWindow>();
        window.Register(this);
    }

    // ---- brightness

    [Menu.Method] public void InitBrightness() => oldBrightness = GraphicsManager.brightness;

    public void ApplyBrightness()
    {
        InitBrightness();
        GameSettings.SaveSettings();
        GraphicsManager.main.UpdateTextureCheck();
    }

    [Menu.Method]
    public void RevertBrightness()
    {
        if (GraphicsManager.brightness == oldBrightness) return;
        GraphicsManager.brightness = oldBrightness;
        RefreshVideo();
        GameSettings.SaveSettings();
    }

    [Menu.Method]
    public void SetBrightness(string opt)
    {
        GraphicsManager.brightness = (int.Parse(opt) + 1) * BrightnessStep;
        RefreshVideo();
    }

    [Menu.Method] public string GetCurrentBrightness() => ((int)(GraphicsManager.brightness / BrightnessStep) - 1).ToString();

    [Menu.Method]
    public string[] GetBrightnessOptions()
    {
        var steps = Enumerable.Range(1, BrightnessSteps).Select(n => n.ToString()).ToArray();
        steps[3] += " " + LocManager.main.Loc("(Default)", "MiscStringTids.json|1");
        return steps;
    }

    // ---- page

    [Menu.Method]
    public void InitVideo()
    {
        oldVSync = Settings.vSyncCount;
        oldDownsample = Settings.downsample;
        newSize = null;
        newFullScreen = null;
        RefreshPage();
    }

    public void ApplyVideoSettings()
    {
        if (newSize != null || newFullScreen != null)
        {
            var (width, height) = newSize ?? (Display.Width, Display.Height);
            Display.Request(width, height, newFullScreen ?? Display.IsFullScreen);
        }
        GameSettings.SaveSettings();
        InitVideo();
    }

    [Menu.Method]
    public void RevertVideoSettings()
    {
        if (Settings.vSyncCount != oldVSync || Settings.downsample != oldDownsample)
        {
            Settings.vSyncCount = oldVSync;
            GameSettings.ApplyVSyncSettings();
            Settings.downsample = oldDownsample;
            RefreshVideo();
            GameSettings.SaveSettings();
        }
        InitVideo();
    }

    static void RefreshVideo()
    {
        GraphicsManager.main.refreshTexture = true;
        GameSettings.ApplyTextSizeSetting();
    }

    void RefreshPage() => window.menu.OrNull()?.Refresh();

    // ---- resolution and full screen

    /// <summary>The player may resize the window while the page is open. The rows for resolution and full screen then show the new values, the others keep theirs.</summary>
    protected override void Update()
    {
        var displayState = (Display.Width, Display.Height, Display.IsFullScreen);
        if (displayState == lastDisplayState) return;
        lastDisplayState = displayState;
        (newSize, newFullScreen) = (null, null);
        if (!window.menu.Exists()) return;
        RefreshPage();
        foreach (var widget in window.menu.visibleWidgets)
            if (widget.update is Menu.methodPrefix + nameof(SetResolution) or Menu.methodPrefix + nameof(SetFullScreen)) widget.Enter();
        window.menu.Layout();
    }

    [Menu.Method] public string CanShowVideoOptions() => VexelMenu.main.NotConsole();
    [Menu.Method] public string CanSetResolution() => VexelMenu.main.NotConsole();

    /// <summary>Adds the current size of the window to those of the display, because the player may have resized it.</summary>
    [Menu.Method] public string[] GetResolutionList() => [.. Display.Resolutions.Append((Display.Width, Display.Height)).Select(FormatSize).Distinct()];
    static string FormatSize((int width, int height) size) => $"{size.width}{SizeSeparator}{size.height}";

    public static (int width, int height) ParseResString(string resString)
    {
        var sides = resString.Split(SizeSeparator);
        return (int.Parse(sides[0]), int.Parse(sides[1]));
    }

    /// <summary>Returns the index of the window's current size, and also stores it in a game variable.</summary>
    public int GetCurrentResolutionIndex()
    {
        int index = Array.IndexOf(GetResolutionList(), FormatSize((Display.Width, Display.Height)));
        GameStateManager.SetGameVar(Resolution, index.ToString(), true);
        return index;
    }

    [Menu.Method] public string GetCurrentResolution() => GetCurrentResolutionIndex().ToString();

    [Menu.Method]
    public void SetResolution(string opt)
    {
        // The window may have been resized since the list was shown.
        newSize = GetResolutionList().ElementAtOrDefault(int.Parse(opt)) is { } size ? ParseResString(size) : null;
        RefreshPage();
    }

    [Menu.Method] public string GetFullScreenState() => VexelMenu.FormatBool(Display.IsFullScreen);

    [Menu.Method]
    public void SetFullScreen(string opt)
    {
        newFullScreen = opt == "true";
        RefreshPage();
    }

    // ---- vertical sync, large pixels

    [Menu.Method] public string[] GetVSyncList() => LocManager.main.GetEnumStrings("VSync");
    [Menu.Method] public string GetVSyncState() => Settings.vSyncCount.ToString();

    [Menu.Method]
    public void SetVSync(string opt)
    {
        Settings.vSyncCount = int.Parse(opt);
        GameSettings.ApplyVSyncSettings();
    }

    [Menu.Method] public string[] GetDownsampleList() => LocManager.main.GetEnumStrings("Downsample");
    [Menu.Method] public string GetDownsampleState() => Settings.downsample ? "1" : "0";

    [Menu.Method]
    public void SetDownsample(string opt)
    {
        Settings.downsample = opt == "1";
        RefreshVideo();
    }

    [Menu.Method] public string DownsamplingLocked() => VexelMenu.FormatBool((newSize?.height ?? Display.Height) < MinDownsamplingHeight);

    // ---- interface style, applied at the next start

    [Menu.Method] public string CanSetEpoch() => VexelMenu.FormatBool(GameSettings.CanChooseEpoch);
    [Menu.Method] public string[] GetEpochList() => LocManager.main.GetEnumStrings("Epoch");
    [Menu.Method] public string GetEpoch() => ((int)Settings.PreferredEpoch).ToString();
    public void RevertEpoch() => GameStateManager.SetGameVar(Epoch, GetEpoch());

    /// <summary>Asks for confirmation if the player has now selected a style that only appears after a restart. Otherwise applies the selection and enters the given menu.</summary>
    public void AskAboutEpoch(string nextMenu)
    {
        var chosen = (Epoch)GameStateManager.GetGameVar(Epoch).ToInteger();
        if (chosen != Settings.PreferredEpoch && chosen != Settings.epoch)
        {
            window.Enter("Epoch");
            return;
        }
        ApplyEpoch();
        window.Enter(nextMenu);
    }

    public void ApplyEpoch()
    {
        Settings.PreferredEpoch = (Epoch)GameStateManager.GetGameVar(Epoch).ToInteger();
        GameSettings.SaveSettings();
    }
}
