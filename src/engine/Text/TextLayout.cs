namespace Engine;

/// <summary>Where everything of a text stands, after the last layout.</summary>
public sealed class TextLayout
{
    public struct Character
    {
        public int code;
        /// <summary>Has corners in the mesh: no space, and on the page that is shown.</summary>
        public bool visible;
        /// <summary>Which of the text's materials.</summary>
        public int material;
        /// <summary>Its first corner in the mesh: lower left, upper left, upper right, lower right. A few letters have eight corners.</summary>
        public int vertex, corners;
        public int line, page;
        /// <summary>Place in the text as it was given, markup included.</summary>
        public int source;
        public float left, right, baseline, top, bottom;
        public float size;
        /// <summary>From the markup; null for the text's own.</summary>
        public Colour? colour;
    }

    public struct Line
    {
        public int first, count, page;
        public float baseline, top, bottom, left, right;
    }

    public struct Link
    {
        public string id;
        /// <summary>0 for a link that is not in use.</summary>
        public int hash;
        public int first, count;
    }

    /// <summary>The corners that one material draws: they stand together in the mesh.</summary>
    public record struct Part(Material Material, int First, int Count);

    public readonly List<Character> characters = [];
    public readonly List<Line> lines = [];
    public readonly List<Link> links = [];
    public readonly List<Part> parts = [];
    public int words, spaces, pages = 1;
    /// <summary>What is drawn of the shown page.</summary>
    public Rect bounds;

    internal void Clear()
    {
        characters.Clear();
        lines.Clear();
        links.Clear();
        words = spaces = 0;
        pages = 1;
        bounds = default;
    }
}
