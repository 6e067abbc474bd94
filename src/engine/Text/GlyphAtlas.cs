using System.Numerics;

namespace Engine;

/// <summary>Where a glyph's distance field is: the page, the area on it, and the area that it covers around the glyph's origin, as fractions of the em.</summary>
readonly record struct GlyphLocation(int Page, Rect Uv, Rect Box);

/// <summary>The distance fields of all glyphs that were requested. They get their area at once; the fields are rendered before they are drawn.</summary>
static class GlyphAtlas
{
    /// <summary>Width and height of a page, in pixels.</summary>
    const int Size = 2048;
    const int Border = SignedDistanceField.MaxDistance;
    const int RuleWidth = 4, RuleStroke = 5, RuleHeight = RuleStroke + 2 * Border;

    readonly record struct Key(Typeface Face, uint Glyph, int Weight);
    readonly record struct RenderTask(Key Key, int Page, int Left, int Bottom, int Width, int Height, Vector2 Origin);

    sealed class Page
    {
        public readonly Texture Texture = new() { Name = "Letters", Width = Size, Height = Size, Grey = true, Pixels = new byte[Size * Size] };
        public int X = RuleWidth, Y, RowHeight = RuleHeight;

        /// <summary>Every page begins with a piece of a line, so that underlines are drawn together with the glyphs.</summary>
        public Page()
        {
            for (int y = 0; y < RuleHeight; y++)
            {
                float inside = RuleStroke / 2f - MathF.Abs(y + 0.5f - RuleHeight / 2f);
                Texture.Pixels.AsSpan(y * Size, RuleWidth).Fill((byte)(128 + inside * 127 / Border));
            }
            Texture.MarkChanged(0, RuleHeight + Border);
        }
    }

    /// <summary>Returns a line of any width, as a fraction of the em, for underlines and strikethroughs. Its area is the same on all pages.</summary>
    public static GlyphLocation GetRule(float width, float height) => new(0,
        new Rect(RuleWidth / 2f / Size, 0, 0, RuleHeight / (float)Size),
        new Rect(0, height - RuleHeight / 2f / SignedDistanceField.PixelsPerEm, width, RuleHeight / (float)SignedDistanceField.PixelsPerEm));

    static readonly Dictionary<Key, GlyphLocation> locations = [];
    static readonly List<Page> pages = [new()];
    static readonly List<RenderTask> pendingTasks = [];

    public static Texture GetTexture(int page) => pages[page].Texture;

    /// <summary>Returns the location of a glyph on the page <paramref name="firstPage"/> or a later one. If it is only on an earlier page, it is added again.</summary>
    public static GlyphLocation Find(Typeface face, uint glyph, int weight, int firstPage = 0)
    {
        var key = new Key(face, glyph, weight);
        return locations.TryGetValue(key, out var location) && (location.Page >= firstPage || location.Page < 0) ? location : locations[key] = Add(key);
    }

    static GlyphLocation Add(Key key)
    {
        var box = key.Face.GetExtents(key.Glyph, key.Weight);
        if (box.Width <= 0 && box.Height <= 0) return new GlyphLocation(-1, default, default);
        int left = (int)MathF.Floor(box.X * SignedDistanceField.PixelsPerEm) - Border, bottom = (int)MathF.Floor(box.Y * SignedDistanceField.PixelsPerEm) - Border;
        int width = (int)MathF.Ceiling(box.Right * SignedDistanceField.PixelsPerEm) + Border - left, height = (int)MathF.Ceiling(box.Top * SignedDistanceField.PixelsPerEm) + Border - bottom;
        if (width > Size || height > Size) return new GlyphLocation(-1, default, default);
        var (page, x, y) = Reserve(width, height);
        var origin = new Vector2(left, bottom) / SignedDistanceField.PixelsPerEm;
        pendingTasks.Add(new RenderTask(key, page, x, y, width, height, origin));
        return new GlyphLocation(page,
            new Rect(x / (float)Size, y / (float)Size, width / (float)Size, height / (float)Size),
            new Rect(origin.X, origin.Y, width / (float)SignedDistanceField.PixelsPerEm, height / (float)SignedDistanceField.PixelsPerEm));
    }

    static (int page, int x, int y) Reserve(int width, int height)
    {
        var page = pages[^1];
        if (page.X + width > Size)
        {
            page.X = 0;
            page.Y += page.RowHeight;
            page.RowHeight = 0;
        }
        if (page.Y + height > Size)
        {
            pages.Add(page = new Page());
        }
        int x = page.X;
        page.X += width;
        page.RowHeight = Math.Max(page.RowHeight, height);
        return (pages.Count - 1, x, page.Y);
    }

    /// <summary>Renders the glyphs that have been added since the last call.</summary>
    public static void RenderPending()
    {
        if (pendingTasks.Count == 0) return;
        if (pendingTasks.Count < 4) pendingTasks.ForEach(Render);
        else Parallel.ForEach(pendingTasks, Render);
        // Shaders may read beyond the edge of a glyph, so the rows above it are uploaded, too.
        foreach (var task in pendingTasks) pages[task.Page].Texture.MarkChanged(task.Bottom, task.Height + Border);
        pendingTasks.Clear();
    }

    static void Render(RenderTask task) => SignedDistanceField.Render(task.Key.Face.GetOutline(task.Key.Glyph, task.Key.Weight), task.Origin,
        pages[task.Page].Texture.Pixels, Size, task.Left, task.Bottom, task.Width, task.Height);
}
