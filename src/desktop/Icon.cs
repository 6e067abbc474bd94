using static SDL.SDL3;

namespace Engine.Desktop;

/// <summary>The game's icon in task bars.</summary>
static unsafe class Icon
{
    public static void Give(Window window)
    {
        if (Resources.Find<Texture>("Icon") is not { } picture) return;
        var surface = Surface.Make(picture.pixels, picture.width, picture.height, SDL_PIXELFORMAT_RGBA32);
        SDL_SetWindowIcon(window.Handle, surface);
        SDL_DestroySurface(surface);
    }
}
