using static SDL.SDL3;

namespace Engine.Desktop;

/// <summary>The icon of the window, which task bars show, too.</summary>
static unsafe class Icon
{
    public static void Apply(Window window)
    {
        if (Resources.Find<Texture>("Icon") is not { } texture) return;
        var surface = Surface.Create(texture.Pixels, texture.Width, texture.Height, SDL_PIXELFORMAT_RGBA32);
        SDL_SetWindowIcon(window.Handle, surface);
        SDL_DestroySurface(surface);
    }
}
