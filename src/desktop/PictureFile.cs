/*
 * Saves raw pixels, four bytes each, as an opaque PNG, creating the folder if necessary.
 */
using SkiaSharp;

namespace Engine.Desktop;

public static class PictureFile
{
    /// <summary>Writes a PNG from rows that begin at the bottom.</summary>
    public static void Save(string path, byte[] pixels, int width, int height)
    {
        using var bitmap = new SKBitmap(width, height, SKColorType.Rgba8888, SKAlphaType.Opaque);
        var rows = bitmap.GetPixelSpan();
        int row = width * 4;
        // Bitmaps begin at the top, so rows are reversed: with a height of 3, row 0 comes from row
        // 2.
        for (int y = 0; y < height; y++) pixels.AsSpan((height - 1 - y) * row, row).CopyTo(rows[(y * row)..]);
        string folder = Path.GetDirectoryName(Path.GetFullPath(path));
        Directory.CreateDirectory(folder);
        using var file = File.Create(path);
        bitmap.Encode(file, SKEncodedImageFormat.Png, 90);
    }
}
