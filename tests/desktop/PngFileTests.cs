/*
 * Saves tiny images with PngFile and reads them back through SDL, or expects an exception, in
 * temporary folders that are deleted afterwards.
 */
using Engine.Desktop;
using SDL;
using static SDL.SDL3;

namespace Tests;

public unsafe class PngFileTests
{
    [Fact]
    public void SavedImageIsUprightAndOpaque()
    {
        // The folder "new" does not exist yet, so Save has to create it.
        string file = Path.Combine(Directory.CreateTempSubdirectory("clv").FullName, "new", "picture.png");
        // Red in the lower row, and a half transparent blue in the upper one.
        PngFile.Save(file, [255, 0, 0, 255, 0, 0, 255, 128], 1, 2);
        var read = SDL_LoadPNG(file);
        // SDL counts rows from the top, while Save gets the lower row first. The blue's alpha of
        // 128 is not kept.
        Assert.Equal([new Colour(0, 0, 1), new Colour(1, 0, 0)], [GetColour(0), GetColour(1)]);
        SDL_DestroySurface(read);
        Directory.Delete(Path.GetDirectoryName(Path.GetDirectoryName(file)), true);

        Colour GetColour(int y)
        {
            float r, g, b, a;
            Assert.True(SDL_ReadSurfacePixelFloat(read, 0, y, &r, &g, &b, &a));
            return new Colour(r, g, b, a);
        }
    }

    [Fact]
    public void UnwritablePathIsReported()
    {
        string folder = Directory.CreateTempSubdirectory("clv").FullName;
        // A folder already has this path, so no file can be written there.
        Assert.Throws<IOException>(() => PngFile.Save(folder, new byte[4], 1, 1));
        Directory.Delete(folder);
    }
}
