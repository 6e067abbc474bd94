using MenuWindow = Clv.UI.Classic.MenuWindow;

namespace Clv;

/// <summary>The pause menu of the Classic style. Escape, the gamepad's Pause button or a short tap with two fingers opens it.</summary>
public partial class VexelMenu : VexelBehavior, IDismissable
{
    /// <summary>Maximum duration of a tap with two fingers, in seconds. A longer one is another gesture.</summary>
    const float MaxTapDuration = 0.5f;
    const float OverlaySpeed = 8;

    [Singleton] public static VexelMenu main;
    /// <summary>Opens the menu, unless an open window reacts to the key.</summary>
    public const Key hotkey = Key.Escape;

    /// <summary>Name of the menu that opens first.</summary>
    public string entryPoint = "Root";
    public BitmapText versionText;
    public Renderer versionTextRenderer;
    public MenuWindow window;
    public bool touchInitiated;
    public float touchTime;
    /// <summary>Darkens the scene behind the menu.</summary>
    public Node overlay;
    public Renderer overlayRender;
    public float overlayAlpha;
    /// <summary>Whether the system information is logged when the menu closes, because it includes settings that have been saved.</summary>
    public bool logSysInfo;
    bool _paused;
    LocLanguage language;

    public static bool paused
    {
        get => main.Exists() && main._paused;
        set
        {
            if (!main.Exists()) return;
            if (value && !main._paused) main.Pause();
            else if (!value && main._paused) main.Unpause();
            main._paused = value;
        }
    }

    /// <summary>Creates the menu. It persists from scene to scene until the player changes the language.</summary>
    public static void Bootstrap()
    {
        TextSettings.Init();
        if (main.Exists() && main.language != LocManager.main.activeLanguage) main.node.DestroyNow();
        if (GameStateManager.main.enableMenu && !main.Exists() && Templates.Create("_Menu") is { } menu) menu.persistent = true;
    }

    protected override void Create()
    {
        window = Get<MenuWindow>();
        window.Register(this);
        language = LocManager.main.activeLanguage;
        overlay = Find("Overlay");
        overlayRender = overlay.Get<Renderer>();
        overlayRender.enabled = false;
    }

    protected override void Start()
    {
        versionTextRenderer = versionText;
        versionText.text = GameStateManager.manifest.version;
    }

    // ---- opening and closing

    void Pause()
    {
        if (!GameStateManager.main.isMenuAvailable) return;
        Gamepad.Vibrate(0, false);
        window.Enter(entryPoint);
        Layer.Enable(Layer.MainMenu);
    }

    void Unpause()
    {
        window.Exit();
        Layer.Disable(Layer.MainMenu);
    }

    public bool CanToggle() => GameStateManager.main is { enableMenu: true, isMenuAvailable: true } && !Layer.IsPresent(Layer.Ziruvodo | Layer.Popups);

    public void Toggle()
    {
        if (CanToggle()) paused = !paused;
    }

    /// <summary>This and <see cref="HideVersionText"/> do nothing: the version text appears and disappears with the menu.</summary>
    public void ShowVersionText() { }
    public void HideVersionText() { }

    int IDismissable.dismissOrder => Layer.MainMenu * 1000;
    bool IDismissable.dismissPass => !_paused;

    /// <summary>Escape leaves the current menu, the gamepad's Pause button all menus.</summary>
    bool IDismissable.Dismiss()
    {
        if (Gamepad.actions.Pause.WasPressed) paused = false;
        else window.Escape();
        return true;
    }

    // ---- update

    protected override void Update()
    {
        DetectTwoFingerTap();
        // The menu closes when documents or a popup open, or when it becomes unavailable.
        if (window.visible && !CanToggle()) window.Escape();
        // A row may have closed the window, and a new scene resets the layers.
        if (_paused && !(window.visible && Layer.IsPresent(Layer.MainMenu))) paused = false;
        FadeOverlay();
        if (logSysInfo && !_paused)
        {
            logSysInfo = false;
            Log.Info(GameSettings.GetSystemInfo());
        }
    }

    /// <summary>The overlay covers the screen, wherever the window is.</summary>
    protected override void LateUpdate() => overlay.Position = new Vector3(0.5f, 0.5f, overlay.Position.Z);

    void DetectTwoFingerTap()
    {
        if (!Touches.enabled)
        {
            touchTime = 0;
            return;
        }
        if (Touches.touchPeak > 2)
        {
            touchInitiated = false;
            touchTime = 0;
        }
        if (Touches.touchCount == 2 && Touches.touchPeak == 2)
        {
            touchInitiated = true;
            touchTime += Clock.Delta;
        }
        else if (Touches.touchCount == 0)
        {
            if (touchInitiated && touchTime < MaxTapDuration) Toggle();
            touchInitiated = false;
            touchTime = 0;
        }
    }

    void FadeOverlay()
    {
        overlayAlpha = Motion.MoveTowards(overlayAlpha, _paused ? 1 : 0, OverlaySpeed * Clock.Delta);
        overlayRender.enabled = versionTextRenderer.enabled = overlayAlpha > 0;
        overlayRender.material.Set("_Alpha", overlayAlpha);
        versionTextRenderer.material.Set("_Fade", 1 - overlayAlpha);
    }
}
