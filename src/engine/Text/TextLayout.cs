namespace Engine;

/// <summary>Where everything in a text is after the last layout.</summary>
public sealed class TextLayout
{
    public struct Character
    {
        public int Code;
        /// <summary>Whether it has vertices in the mesh. Spaces have none unless they are underlined or struck through, and characters on other pages never have any.</summary>
        public bool visible;
        /// <summary>Index of the material.</summary>
        public int material;
        /// <summary>Its first vertex in the mesh. The order is lower left, upper left, upper right, lower right.</summary>
        public int Vertex;
        /// <summary>Number of its vertices: 4 for each glyph, underline and strikethrough.</summary>
        public int corners;
        public int line, page;
        /// <summary>Index in the original text, including markup.</summary>
        public int source;
        public float left, right, baseline, top, bottom;
        public float size;
        /// <summary>From the markup; null for the colour of the text.</summary>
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
        /// <summary>0 for an unused link.</summary>
        public int Hash;
        public int first, count;
    }

    /// <summary>The vertices that one material draws. They are consecutive in the mesh.</summary>
    public record struct Part(Material Material, int First, int Count);

    public readonly List<Character> Characters = [];
    public readonly List<Line> Lines = [];
    public readonly List<Link> Links = [];
    public readonly List<Part> Parts = [];
    public int Words, Spaces, Pages = 1;
    /// <summary>The area that the text of the shown page covers.</summary>
    public Rect Bounds;

    internal void Clear()
    {
        Characters.Clear();
        Lines.Clear();
        Links.Clear();
        Words = Spaces = 0;
        Pages = 1;
        Bounds = default;
    }
}
