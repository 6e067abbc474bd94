using MenuWindow = Clv.UI.Classic.MenuWindow;

namespace Clv;

/// <summary>The pause menu in typed letters. Escape, the gamepad's Pause or a short tap with two fingers bring it, and send it away.</summary>
public partial class VexelMenu : VexelBehavior, IDismissable
{
    /// <summary>Who holds two fingers longer means something else.</summary>
    const float tapSeconds = 0.5f;
    const float overlaySpeed = 8;

    [Singleton] public static VexelMenu main;
    /// <summary>Goes back everywhere, and brings the menu where there is nothing to go back from.</summary>
    public const Key hotkey = Key.Escape;

    /// <summary>Where it begins.</summary>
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
    /// <summary>The player has changed something that belongs in a report.</summary>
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

    /// <summary>It stays from scene to scene, as long as the player reads the same language.</summary>
    public static void Bootstrap()
    {
        TextSettings.Init();
        if (main.Exists() && main.language != LocManager.main.activeLanguage) main.node.DestroyNow();
        if (GameStateManager.main.enableMenu && !main.Exists() && Templates.Make("_Menu") is { } menu) menu.persistent = true;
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

    // ---- open and closed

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

    /// <summary>For menus that name them: it comes and goes with the menu by itself.</summary>
    public void ShowVersionText() { }
    public void HideVersionText() { }

    int IDismissable.dismissOrder => Layer.MainMenu * 1000;
    bool IDismissable.dismissPass => !_paused;

    /// <summary>Escape goes back by one menu, the gamepad's Pause goes back to the game.</summary>
    bool IDismissable.Dismiss()
    {
        if (Gamepad.actions.Pause.WasPressed) paused = false;
        else window.Escape();
        return true;
    }

    // ---- every frame

    protected override void Update()
    {
        WatchTwoFingers();
        // Whatever comes up over the menu sends it away.
        if (window.visible && !CanToggle()) window.Escape();
        // Its own rows may have closed it, and a new scene knows nothing of it.
        if (_paused && !(window.visible && Layer.IsPresent(Layer.MainMenu))) paused = false;
        FadeOverlay();
        if (logSysInfo && !_paused)
        {
            logSysInfo = false;
            Log.Info(GameSettings.GetSystemInfo());
        }
    }

    /// <summary>Over all of the picture, wherever the window stands.</summary>
    protected override void LateUpdate() => overlay.Position = new Vector3(0.5f, 0.5f, overlay.Position.Z);

    void WatchTwoFingers()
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
            if (touchInitiated && touchTime < tapSeconds) Toggle();
            touchInitiated = false;
            touchTime = 0;
        }
    }

    void FadeOverlay()
    {
        overlayAlpha = Motion.MoveTowards(overlayAlpha, _paused ? 1 : 0, overlaySpeed * Clock.Delta);
        overlayRender.enabled = versionTextRenderer.enabled = overlayAlpha > 0;
        overlayRender.material.Set("_Alpha", overlayAlpha);
        versionTextRenderer.material.Set("_Fade", 1 - overlayAlpha);
    }
}
