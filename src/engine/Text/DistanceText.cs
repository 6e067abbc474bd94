using System.Numerics;

namespace Engine;

/// <summary>Where everything of a text stands, after the last layout.</summary>
public sealed class TextLayout
{
    public struct Character
    {
        public int code;
        public bool visible;
        /// <summary>Which of the meshes, and its first of four corners there: lower left, upper left, upper right, lower right.</summary>
        public int mesh, vertex;
        public int line, page;
        /// <summary>Place in the text as it was given, markup included.</summary>
        public int source;
        public float left, right, baseline, top, bottom;
        public float size;
        public Colour colour;
        public int style;
    }

    public struct Line
    {
        public int first, count;
        public float baseline, top, bottom, left, right;
    }

    public struct Link
    {
        public string id;
        /// <summary>0 for a link that is not in use.</summary>
        public int hash;
        public int first, count;
    }

    public readonly List<Character> characters = [];
    public readonly List<Line> lines = [];
    public readonly List<Link> links = [];
    public int words, spaces, pages = 1;
    /// <summary>One for each font and material on the way; code may rewrite corners and colours before each draw.</summary>
    public readonly List<Mesh> meshes = [];
    public readonly List<Material> materials = [];
}

/// <summary>Text drawn from signed distances: sharp at any size, with markup, links, pages and right-to-left runs.
/// On a node with a <see cref="Rectangle"/> it fills that; elsewhere a size unit is 0.1 metre.</summary>
public class DistanceText : Renderer
{
    public string text { get; set; } = "";
    public FontAsset font { get; set; }
    public float size { get; set; } = 36;
    public int weight { get; set; } = 400;
    public bool italic { get; set; }
    public Colour colour { get; set; } = Colour.White;
    public Align align { get; set; }
    public AlignVertical alignVertical { get; set; }
    /// <summary>Left, top, right, bottom.</summary>
    public Vector4 margin { get; set; }
    public bool wraps { get; set; } = true;
    public bool rightToLeft { get; set; }
    public float characterSpacing { get; set; }
    public float lineSpacing { get; set; }
    public float paragraphSpacing { get; set; }
    /// <summary>Shows one page at a time, broken at "&lt;page&gt;" and where the height ends.</summary>
    public bool paged { get; set; }
    public int page { get; set; } = 1;
    public bool hitByPointer { get; set; }
    public float alpha { get; set; } = 1;

    public TextLayout Layout { get; } = new();
    public bool HasPendingChanges => false;
    /// <summary>After the corners were made and before each draw: corners may be rewritten here.</summary>
    public event Action<DistanceText> BeforeDrawn;
    /// <summary>After every new layout.</summary>
    public event Action<DistanceText> LaidOut;

    /// <summary>Lays the text out now instead of before the next draw.</summary>
    public void Rebuild()
    {
        LaidOut?.Invoke(this);
        BeforeDrawn?.Invoke(this);
    }
    /// <summary>Margins included; the height at the current width unless another is given.</summary>
    public Vector2 PreferredSize(string text = null, float? width = null) => default;
    /// <summary>What is drawn, without margins, in the node's frame.</summary>
    public Rect DrawnBounds => default;
    /// <summary>The link under a display pixel, or -1.</summary>
    public int LinkAt(Vector2 pixel, Camera camera = null) => -1;
    /// <summary>The character nearest to a display pixel, or -1 for an empty text.</summary>
    public int NearestCharacter(Vector2 pixel, Camera camera = null) => -1;
}
