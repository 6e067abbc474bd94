using Desktop.Drawing;
using Engine;
using SDL;
using Silk.NET.OpenGL;
using static SDL.SDL3;

namespace Desktop;

/// <summary>The window with its graphics context. A hidden one draws in memory, with neither display nor card.</summary>
public sealed unsafe class Window : IDisposable
{
    readonly SDL_Window* window;
    readonly SDL_GLContextState* context;

    public Painter Painter { get; }
    public SDL_Window* Handle => window;

    public Window(string title, (int width, int height) size, bool hidden)
    {
        if (hidden) SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "offscreen");
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO)) throw new InvalidOperationException($"No display: {SDL_GetError()}");
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, (int)SDL_GLProfile.SDL_GL_CONTEXT_PROFILE_CORE);
        window = SDL_CreateWindow(title, size.width, size.height, SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY);
        if (window == null) throw new InvalidOperationException($"No window: {SDL_GetError()}");
        context = SDL_GL_CreateContext(window);
        if (context == null) throw new InvalidOperationException($"No OpenGL 3.3: {SDL_GetError()}");
        SDL_GL_SetSwapInterval(hidden ? 0 : 1);
        Painter = new Painter(GL.GetApi(name => SDL_GL_GetProcAddress(name)), 4);
        TakeSize();
    }

    public void TakeSize()
    {
        int width, height;
        if (SDL_GetWindowSizeInPixels(window, &width, &height)) Devices.Display.Resize(width, height);
    }

    public void Show()
    {
        int width, height;
        SDL_GetWindowSizeInPixels(window, &width, &height);
        Painter.Show(width, height);
        SDL_GL_SwapWindow(window);
    }

    public void Run()
    {
        bool open = true;
        Stage.QuitRequested = () => open = false;
        Stage.Painter = Painter;
        ulong last = SDL_GetTicksNS();
        while (open)
        {
            SDL_Event happened;
            while (SDL_PollEvent(&happened))
            {
                if (happened.Type == SDL_EventType.SDL_EVENT_QUIT) open = false;
            }
            TakeSize();
            ulong now = SDL_GetTicksNS();
            Painter.Begin();
            Stage.Step((now - last) / 1e9f);
            last = now;
            Show();
        }
    }

    public void Dispose()
    {
        SDL_GL_DestroyContext(context);
        SDL_DestroyWindow(window);
        SDL_Quit();
    }
}
