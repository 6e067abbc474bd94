namespace Clv;

/// <summary>Follows the window size, and decides whether the cameras render directly to the display or to a texture first, as needed for large pixels and for brightness.</summary>
[Order(-50)]
public partial class GraphicsManager : VexelBehavior
{
    public static GraphicsManager main;
    public static bool colorFilter;
    /// <summary>Whether the image consists of large pixels, each <see cref="pixelFactor"/> display pixels wide.</summary>
    public static bool pixelScaling;
    public static int pixelFactor = 1;
    /// <summary>Gamma correction: values above 1 brighten the image, 1 leaves it unchanged.</summary>
    public static float brightness = 1;

    /// <summary>Sets up the texture again at the next update.</summary>
    public bool refreshTexture = true;
    public bool usingTexture;
    /// <summary>Renders to the texture even when nothing requires it. F12 toggles this.</summary>
    public bool forceRenderTexture;
    public int screenWidth, screenHeight;

    protected override void Create()
    {
        main = this;
        cameras = CollectCameras();
        (screenWidth, screenHeight) = (Devices.Display.Width, Devices.Display.Height);
    }

    protected override void Start()
    {
        UpdateView();
        if (EventManager.main.Exists()) EventManager.AddEventListener("resolution-changed", OnResolutionChanged);
    }

    void OnResolutionChanged()
    {
        UpdateView();
        if (texture != null) refreshTexture = true;
    }

    protected override void Update()
    {
        if (InputHelp.GetKeyDown(Key.F11)) ToggleFullscreenSimple();
        if (InputHelp.GetKeyDown(Key.F12)) forceRenderTexture = !forceRenderTexture;
        UpdateTextureCheck();
    }

    public void UpdateTextureCheck()
    {
        colorFilter = brightness != 1;
        usingTexture = pixelScaling || colorFilter || forceRenderTexture;
        if (usingTexture && texture == null) InstallRenderTexture();
        else if (!usingTexture && texture != null) DeinstallRenderTexture();
        if (screenWidth != Devices.Display.Width || screenHeight != Devices.Display.Height) FollowWindow();
        if (refreshTexture || texture != null && texture.Width != Math.Max(1, screenWidth / pixelFactor)) UpdateRenderTexture();
        refreshTexture = false;
        Material.Global.Set("_Brightness", brightness);
    }

    void FollowWindow()
    {
        (screenWidth, screenHeight) = (Devices.Display.Width, Devices.Display.Height);
        PostResolutionChange();
        if (usingTexture) refreshTexture = true;
        // Desktop raises this event for size changes that the game has requested, but not when the player resizes the window.
        if (!Desktop.IsChanging) EventManager.TriggerEvent("resolution-changed");
    }

    /// <summary>Sets the size of large pixels, if the player wants them: 2 display pixels, or 4 from 2160 lines on. A window with less than 1080 lines has none.</summary>
    public static void Downsample(bool playerWantsClassic)
    {
        int height = Devices.Display.Height;
        int factor = height <= 1079 ? 1 : height < 2160 ? 2 : 4;
        pixelFactor = playerWantsClassic ? factor : 1;
        pixelScaling = playerWantsClassic && factor != 1;
        UpdateView();
    }

    public static void UpdateView()
    {
        int factor = pixelScaling ? pixelFactor : 1;
        View.width = Math.Max(1, Devices.Display.Width / factor);
        View.height = Math.Max(1, Devices.Display.Height / factor);
        View.aspect = View.width / (float)View.height;
        View.frag = new Vector2(1f / View.width, 1f / View.height);
        View.factor = 1f / pixelFactor;
    }

    /// <summary>Adapts the large pixels, the text size and the cursor to the new size. Uses default settings as long as no settings exist.</summary>
    public static void PostResolutionChange()
    {
        Downsample(GameSettings.Exists && GameSettings.main.UsesDownsampling);
        TextSettings.Rescale(GameSettings.Exists ? GameSettings.main.textSize : 0);
        if (InputManager.main.Exists()) InputManager.main.LoadCursorImages();
        changingResolution = false;
    }

    public static void TogglePixelScaling()
    {
        pixelScaling = !pixelScaling;
        if (!pixelScaling) pixelFactor = 1;
        else if (pixelFactor == 1) pixelFactor = Devices.Display.Height > 2047 ? 4 : 2;
        UpdateView();
    }

    public static void ToggleColorFilter()
    {
        if (colorFilter) brightness = 1;
        colorFilter = !colorFilter;
    }
}
