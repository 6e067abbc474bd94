using System.Text.RegularExpressions;

namespace Clv;

/// <summary>A title card: centred lines of large letters that fade in and out.</summary>
public partial class Titler : Fragspace
{
    const float fadeTime = 0.1f;
    /// <summary>Of the picture's width, for the widest line.</summary>
    const float room = 0.9f;
    /// <summary>Long titles in large letters do not fit a small picture.</summary>
    const int mostLines = 3, smallPicture = 1080;
    /// <summary>Small words are spaced by this part of their line's height.</summary>
    const int airy = 9;

    /// <summary>One piece of the card, perhaps of several lines.</summary>
    public class Line
    {
        public string text;
        public ScalableFont font;
        public int scale, width, height;
        public Node obj;
        public TextMeta meta;
    }

    /// <summary>How many times larger than usual its letters are, where the picture has room for them.</summary>
    public int size = 1;
    public readonly List<Line> lines = [];
    public int width, height;
    public float opacity;
    /// <summary>Where the opacity goes, and whether anything is drawn.</summary>
    public bool show, visible;
    public Node offset;
    readonly ScreenProperty screen = new();
    float velocity;

    protected override void Create() => offset = new Node("Offset", node) { Position = Vector3.Zero, Rotation = Quaternion.Identity };
    protected override void Start() => EventManager.AddEventListener("resolution-changed", OnResolutionChanged);

    protected override void Destroyed()
    {
        if (EventManager.main.Exists()) EventManager.RemoveEventListener("resolution-changed", OnResolutionChanged);
    }

    void OnResolutionChanged()
    {
        frag = screen.frag;
        Layout();
    }

    public void OnTextResize() => Layout();

    public void Add(string text, string font = "", int scale = 0)
    {
        string fontName = font ?? "Archer";
        if (fontName == "Archer" && TextUtils.LineCount(text) > mostLines && View.height < smallPicture)
        {
            fontName = "Naive";
            scale += 3;
        }
        text = Set(text);
        var line = new Line { text = text, scale = scale, font = fontName == "" ? null : Resources.Find<ScalableFont>(fontName) };
        line.obj = new Node(text, offset);
        line.obj.Add(new BitmapText { anchor = Anchor.UpperCenter, align = Align.Center });
        line.meta = (TextMeta)line.obj.Add(new TextMeta { group = "Title", font = line.font, scale = scale });
        line.meta.SetText(fontName is "Naive" or "Weaver" ? Spaced(text, line.meta.mesh.font.lineHeight / airy) : text);
        line.meta.render.enabled = visible;
        lines.Add(line);
        Layout();
        Update();
    }

    /// <summary>As a printer would set it: "_iv_" is a numeral, "-----" a rule.</summary>
    static string Set(string text) => Numeral().Replace(text, numeral => numeral.Groups[1].Value.ToUpperInvariant()).Replace("-----", "\u2014\u2014\u2014");

    /// <summary>Small words have more room between their letters, by so many pixels.</summary>
    static string Spaced(string text, int pixels) => Capitals().Replace(text, "$0" + new string('\u200A', pixels));

    [GeneratedRegex("_([ivxlcdm]+)_")]
    private static partial Regex Numeral();

    [GeneratedRegex(@"\p{Lu}(?=[ \p{Lu}])| ")]
    private static partial Regex Capitals();

    public void Layout()
    {
        if (lines.Count == 0) return;
        float widest = lines.Max(line => line.meta.mesh.Measure().X / line.meta.mesh.characterSize);
        int fitting = Math.Clamp((int)(View.width * room / MathF.Max(widest, 1)), 1, size);
        foreach (var line in lines)
        {
            line.meta.mesh.characterSize = fitting;
            var rect = line.meta.mesh.GetScreenRect();
            (line.width, line.height) = ((int)rect.Width, (int)rect.Height);
        }
    }

    public void Clear()
    {
        foreach (var line in lines) line.obj.Destroy();
        lines.Clear();
        width = height = 0;
    }

    public void Show() => show = true;
    public void Hide() => show = false;

    protected override void Update()
    {
        int down = 0;
        foreach (var line in lines)
        {
            line.obj.LocalPosition = new Vector3(0, -frag.Y * down, 0);
            down += line.height;
        }
        offset.LocalPosition = new Vector3(0, frag.Y * (down / 2), 0);
        opacity = Maths.SmoothDampSnap(opacity, show ? 1 : 0, ref velocity, fadeTime);
        foreach (var line in lines)
            foreach (var material in line.meta.render.Materials) material.Set("_Fade", 1 - opacity);
        if (visible == opacity > 0) return;
        visible = opacity > 0;
        foreach (var line in lines) line.meta.render.enabled = visible;
    }
}
