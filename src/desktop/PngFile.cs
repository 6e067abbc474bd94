using static SDL.SDL3;

namespace Engine.Desktop;

public static unsafe class PngFile
{
    /// <summary>Writes a PNG file. The pixels start with the lowest row.</summary>
    public static void Save(string path, byte[] pixels, int width, int height)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path)));
        // Screenshots are opaque, even where something transparent was drawn.
        var surface = Surface.Create(pixels, width, height, SDL_PIXELFORMAT_RGBX32);
        bool isSaved = SDL_SavePNG(surface, path);
        SDL_DestroySurface(surface);
        if (!isSaved) throw new IOException(SDL_GetError());
    }
}
