using System.Numerics;
using Engine.Desktop.Rendering;
using SDL;
using Silk.NET.OpenGL;
using static SDL.SDL3;

namespace Engine.Desktop;

/// <summary>The window and its OpenGL context. Screenshots use a hidden window. On Linux, the hidden window draws in memory, and needs neither a display nor a GPU.</summary>
public sealed unsafe class Window : IDisposable
{
    readonly SDL_Window* window;
    readonly SDL_GLContextState* context;
    bool? isVSyncOn;
    bool waitsForDisplay;
    float refreshRate;

    // Other systems use a window that is not shown.
    static bool CanRenderInMemory => OperatingSystem.IsLinux();

    /// <summary>In the system's units.</summary>
    public static readonly (int width, int height) DefaultSize = (1280, 720);

    public SDL_Window* Handle => window;
    /// <summary>Null without OpenGL 3.3. The player has then seen an error message, unless the window is hidden.</summary>
    public OpenGLRenderer Renderer { get; }
    /// <summary>Pixels per unit in which the system measures windows.</summary>
    public float PixelDensity { get; private set; } = 1;
    /// <summary>In the system's units.</summary>
    public (int width, int height) Size
    {
        get
        {
            int width, height;
            SDL_GetWindowSize(window, &width, &height);
            return (width, height);
        }
    }
    /// <summary>In pixels, if the player has chosen a resolution for full screen; (0, 0) is that of the display.</summary>
    public (int width, int height) FullScreenSize { get; private set; }
    /// <summary>Frames per second that the display allows; infinity if that is unknown or unlimited.</summary>
    public float MaxFrameRate => waitsForDisplay && refreshRate > 0 ? refreshRate : float.PositiveInfinity;
    public bool IsMinimised => (SDL_GetWindowFlags(window) & SDL_WindowFlags.SDL_WINDOW_MINIMIZED) != 0;
    public bool IsFullScreen => (SDL_GetWindowFlags(window) & SDL_WindowFlags.SDL_WINDOW_FULLSCREEN) != 0;

    /// <summary>Creates the window. Without a <paramref name="requestedSize"/>, a visible window gets a size that suits the display.</summary>
    public Window(string title, (int width, int height)? requestedSize, bool isHidden)
    {
        InitialiseVideo(isHidden);
        var size = isHidden ? requestedSize ?? DefaultSize : GetFittingSize(requestedSize);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, (int)SDL_GLProfile.SDL_GL_CONTEXT_PROFILE_CORE);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 24);
        // Screenshots have the requested size in pixels, also on displays with a high pixel density.
        var flags = isHidden && !CanRenderInMemory ? SDL_WindowFlags.SDL_WINDOW_HIDDEN : SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY;
        window = SDL_CreateWindow(title, size.width, size.height, flags | SDL_WindowFlags.SDL_WINDOW_OPENGL);
        if (window != null) context = SDL_GL_CreateContext(window);
        if (context != null) Renderer = new OpenGLRenderer(GL.GetApi(name => SDL_GL_GetProcAddress(name)));
        else
        {
            string reason = $"This game needs OpenGL 3.3, which your graphics driver does not support. Updating the driver may help.\n\n{SDL_GetError()}";
            Log.Error(reason);
            if (!isHidden) SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, title, reason, null);
            if (window == null) window = SDL_CreateWindow(title, size.width, size.height, flags);
        }
        if (!isHidden) SDL_SetWindowMinimumSize(window, 480, 270);
        Devices.Display.Request = ChangeMode;
        if (Renderer != null) Devices.Display.Thumbnail = Renderer.RenderThumbnail;
        Devices.ReadClipboard = SDL_GetClipboardText;
        Devices.WriteClipboard = text => SDL_SetClipboardText(text);
        UpdateDisplayInfo();
        UpdateSize();
    }

    static void InitialiseVideo(bool isHidden)
    {
        // Touch and pen have events of their own, and must not appear as mouse events, too.
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
        SDL_SetHint(SDL_HINT_PEN_MOUSE_EVENTS, "0");
        SDL_SetHint(SDL_HINT_PEN_TOUCH_EVENTS, "0");

        SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "0");
        // Wayland needs this folder, and prints errors if it is missing.
        if (OperatingSystem.IsLinux() && string.IsNullOrEmpty(Environment.GetEnvironmentVariable("XDG_RUNTIME_DIR"))) SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "x11");
        if (!(isHidden && CanRenderInMemory) && SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO)) return;
        if (!isHidden) Log.Warning($"No display found, so the game runs without a visible window: {SDL_GetError()}");
        SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "offscreen");
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO)) throw new InvalidOperationException($"Neither a display nor rendering in memory is available: {SDL_GetError()}");
    }

    /// <summary>Returns the requested size, or one that suits the display, but not more than fits: the last size may come from a larger display.</summary>
    static (int width, int height) GetFittingSize((int width, int height)? requestedSize)
    {
        const float MaxFraction = 0.85f, TitleBar = 40;
        var display = SDL_GetPrimaryDisplay();
        SDL_Rect usableArea;
        if (!SDL_GetDisplayUsableBounds(display, &usableArea)) return requestedSize ?? DefaultSize;
        // Where the system measures windows in pixels, a display with a higher pixel density needs larger ones.
        float density = MathF.Max(SDL_GetDisplayContentScale(display), 1), availableHeight = usableArea.h - TitleBar * density;
        if (requestedSize is { } size) return (Math.Min(size.width, usableArea.w), Math.Min(size.height, (int)availableHeight));
        float maxScale = MathF.Min(usableArea.w / (float)DefaultSize.width, availableHeight / DefaultSize.height);
        float scale = MathF.Min(MathF.Max(MathF.Min(density, MaxFraction * maxScale), 1), maxScale);
        return ((int)(DefaultSize.width * scale), (int)(DefaultSize.height * scale));
    }

    /// <summary>Converts a position in the window to display pixels, which are counted from the lower left corner.</summary>
    public Vector2 ToPixel(float x, float y) => new(x * PixelDensity, Devices.Display.Height - y * PixelDensity);

    /// <summary>Copies the window's size and mode to <see cref="Devices.Display"/>, and applies the setting for vertical synchronisation. Called in every frame, because players can change them at any time.</summary>
    public void UpdateSize()
    {
        int width, height;
        if (SDL_GetWindowSizeInPixels(window, &width, &height)) Devices.Display.Resize(width, height);
        PixelDensity = MathF.Max(SDL_GetWindowPixelDensity(window), 0.1f);
        Devices.Display.IsFullScreen = IsFullScreen;
        if (isVSyncOn == Devices.Display.UsesVSync || Renderer == null) return;
        isVSyncOn = Devices.Display.UsesVSync;
        waitsForDisplay = SDL_GL_SetSwapInterval(Devices.Display.UsesVSync ? 1 : 0) && Devices.Display.UsesVSync;
    }

    /// <summary>Updates the display's resolutions and frame rate, and whether there is a battery. The DPI stays unknown, because systems only report a scale.</summary>
    public void UpdateDisplayInfo()
    {
        var display = SDL_GetDisplayForWindow(window);
        var sizes = new SortedSet<(int, int)>();
        if (SDL_GetDesktopDisplayMode(display) is var desktopMode && desktopMode != null) sizes.Add(GetPixelSize(*desktopMode));
        using var modes = SDL_GetFullscreenDisplayModes(display);
        for (int i = 0; i < (modes?.Count ?? 0); i++) sizes.Add(GetPixelSize(modes[i]));
        if (sizes.Count > 0) Devices.Display.Resolutions = [.. sizes];
        refreshRate = SDL_GetCurrentDisplayMode(display) is var currentMode && currentMode != null ? currentMode->refresh_rate : 0;
        int seconds, percent;
        Devices.Display.HasBattery = SDL_GetPowerInfo(&seconds, &percent) is not (SDL_PowerState.SDL_POWERSTATE_NO_BATTERY or SDL_PowerState.SDL_POWERSTATE_UNKNOWN or SDL_PowerState.SDL_POWERSTATE_ERROR);
    }

    static (int width, int height) GetPixelSize(in SDL_DisplayMode mode) => ((int)(mode.w * mode.pixel_density), (int)(mode.h * mode.pixel_density));

    void ChangeMode(int width, int height, bool fullScreen)
    {
        // A call with the current size only changes the mode: full screen keeps its resolution, and the window gets its last size.
        bool changesSize = (width, height) != (Devices.Display.Width, Devices.Display.Height);
        if (fullScreen && changesSize) ChooseFullScreenSize((width, height));
        SDL_SetWindowFullscreen(window, fullScreen);
        if (!fullScreen && changesSize) SDL_SetWindowSize(window, (int)(width / PixelDensity), (int)(height / PixelDensity));
    }

    public void ChooseFullScreenSize((int width, int height) size)
    {
        // Without a mode of its own the game shares that of the desktop, which makes switching fast.
        SDL_DisplayMode chosen = default;
        using var modes = SDL_GetFullscreenDisplayModes(SDL_GetDisplayForWindow(window));
        for (int i = 0; i < (modes?.Count ?? 0); i++)
            if (GetPixelSize(modes[i]) == size && chosen.w == 0) chosen = modes[i];
        var desktop = SDL_GetDesktopDisplayMode(SDL_GetDisplayForWindow(window));
        bool usesDesktopMode = chosen.w == 0 || desktop != null && GetPixelSize(*desktop) == size;
        FullScreenSize = usesDesktopMode ? default : size;
        SDL_SetWindowFullscreenMode(window, usesDesktopMode ? null : &chosen);
    }

    public void Present()
    {
        if (Renderer == null) return;
        int width, height;
        SDL_GetWindowSizeInPixels(window, &width, &height);
        Renderer.Present(width, height);
        SDL_GL_SwapWindow(window);
    }

    public void Dispose()
    {
        if (context != null) SDL_GL_DestroyContext(context);
        SDL_DestroyWindow(window);
        SDL_Quit();
    }
}
