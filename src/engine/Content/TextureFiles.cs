/*
 * Turns a text file into textures. Read goes through the lines once, and its variable name tells
 * whether a picture is open: rows are collected until a blank line, then Draw makes the texture.
 * Enlarge derives a texture from an earlier one of the same file. Both supply a colour for each
 * pixel to Create, which fills the bytes.
 */
namespace Engine;

/// <summary>
/// Reads small images that are drawn with characters: first a colour for each character, then "picture NAME" and its rows. "picture NAME = OTHER x 2" is the image OTHER at twice its size;
/// "picture NAME = OTHER x 2 in 64 32" also centres it in 64 by 32 pixels.
/// </summary>
sealed class TextureFiles() : ResourceKind<Texture>("Pictures")
{
    const string Heading = "picture ";

    /// <summary>
    /// A mistake throws, and then none of the file's pictures are returned.
    /// </summary>
    protected override IEnumerable<(string, Texture)> Read(TextAsset file)
    {
        var colours = new Dictionary<char, Colour> { ['.'] = Colour.Clear };
        var textures = new Dictionary<string, Texture>();
        var rows = new List<string>();
        string name = null;
        // The added empty line closes a picture that ends with the file. TrimEnd also removes the
        // '\r' of Windows line ends.
        foreach (string line in file.Text.Split('\n').Select(l => l.TrimEnd()).Append(""))
        {
            // Inside a picture, a line that starts with # is a row.
            if (name == null && line.StartsWith('#')) continue;
            if (line.StartsWith(Heading))
            {
                var words = line[Heading.Length..].Split(' ');
                // The source has to stand further up in the file, or the lookup throws. For
                // "picture big = small x 2 in 64 32", canvasSize is "in", "64", "32".
                if (words is [var large, "=", var small, "x", var scale, .. var canvasSize]) textures[large] = Enlarge(textures[small], large, int.Parse(scale), canvasSize);
                else name = words[0];
            }
            else if (line != "" && name != null) rows.Add(line);
            else if (line != "") colours[line[0]] = Colour.Parse(line[1..]);
            else if (name != null)
            {
                textures[name] = Draw(name, rows, colours);
                rows.Clear();
                name = null;
            }
        }
        return textures.Select(p => (p.Key, p.Value));
    }

    static Texture Draw(string name, List<string> rows, Dictionary<char, Colour> colours)
    {
        // Throws if the picture has no rows.
        int width = rows.Max(r => r.Length);
        return Create(name, width, rows.Count, (x, y) =>
        {
            // Rows are written from the top but stored from the bottom: of three rows, y = 0 takes
            // rows[2].
            string row = rows[rows.Count - 1 - y];
            char character = x < row.Length ? row[x] : '.';
            return colours.TryGetValue(character, out var colour) ? colour : throw new FormatException($"\"{name}\" uses '{character}', which has no colour");
        });
    }

    static Texture Enlarge(Texture small, string name, int scale, string[] canvasSize)
    {
        int width = small.Width * scale, height = small.Height * scale;
        var (canvasWidth, canvasHeight) = canvasSize is ["in", var w, var h] ? (int.Parse(w), int.Parse(h)) : (width, height);
        // Subtraction comes before the shift: 48 pixels in 64 leave 8 on the left. A canvas that
        // is too small gives a negative margin, which crops the image.
        int left = canvasWidth - width >> 1, bottom = canvasHeight - height >> 1;
        return Create(name, canvasWidth, canvasHeight, (x, y) =>
        {
            if (x < left || y < bottom || x >= left + width || y >= bottom + height) return Colour.Clear;
            // Dividing before multiplying repeats whole pixels: at scale 2 with left = 8, x = 8
            // and 9 both read column 0.
            var p = small.Pixels.AsSpan(((y - bottom) / scale * small.Width + (x - left) / scale) * 4);
            return new Colour(p[0] / 255f, p[1] / 255f, p[2] / 255f, p[3] / 255f);
        });
    }

    static Texture Create(string name, int width, int height, Func<int, int, Colour> getColour)
    {
        var pixels = new byte[width * height * 4];
        for (int i = 0; i < width * height; i++)
        {
            var c = getColour(i % width, i / width);
            (pixels[i * 4], pixels[i * 4 + 1], pixels[i * 4 + 2], pixels[i * 4 + 3]) = (ToByte(c.R), ToByte(c.G), ToByte(c.B), ToByte(c.A));
        }
        return new Texture { Name = name, Width = width, Height = height, Pixels = pixels, Nearest = true };

        // Expects 0 to 1; a value outside does not fit the byte.
        static byte ToByte(float value) => (byte)MathF.Round(value * 255);
    }
}
