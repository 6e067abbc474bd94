using SDL;
using static SDL.SDL3;

namespace Engine.Desktop;

static unsafe class Surface
{
    /// <summary>Creates an SDL surface, whose rows start at the top, from four bytes per pixel, starting with the lowest row.</summary>
    public static SDL_Surface* Create(byte[] pixels, int width, int height, SDL_PixelFormat format)
    {
        var surface = SDL_CreateSurface(width, height, format);
        if (surface == null) throw new InvalidOperationException(SDL_GetError());
        int bytesPerRow = width * 4;
        for (int y = 0; y < height; y++) pixels.AsSpan((height - 1 - y) * bytesPerRow, bytesPerRow).CopyTo(new Span<byte>((byte*)surface->pixels + y * surface->pitch, bytesPerRow));
        return surface;
    }
}
