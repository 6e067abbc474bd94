namespace Clv;

/// <summary>A title card: centred lines of large text that fade in and out.</summary>
public class Titler : Fragspace
{
    const float FadeSmoothTime = 0.1f;
    /// <summary>With more lines than this, a title in large letters does not fit on a small screen, and uses another font there.</summary>
    const int MaxLines = 3;
    /// <summary>A screen is small if it is lower than this, in game pixels.</summary>
    const int SmallScreenHeight = 1080;

    /// <summary>One text of the card, which may have several lines.</summary>
    public class Line
    {
        public string text;
        public ScalableFont font;
        public int scale, width, height;
        public Node obj;
        public TextMeta meta;
    }

    public readonly List<Line> lines = [];
    public int width, height;
    public float opacity;
    /// <summary>Whether the card should be shown, and whether any of it is still drawn.</summary>
    public bool show, visible;
    public Node offset;
    readonly ScreenProperty screen = new();
    float velocity;

    protected override void Create() => offset = new Node("Offset", node) { Position = Vector3.Zero, Rotation = Quaternion.Identity };
    protected override void Start() => EventManager.AddEventListener("resolution-changed", OnResolutionChanged);

    protected override void OnDestroyed()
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
        if (fontName == "Archer" && TextUtils.LineCount(text) > MaxLines && View.height < SmallScreenHeight)
        {
            fontName = "Naive";
            scale += 3;
        }
        var line = new Line { text = text, scale = scale, font = fontName == "" ? null : Resources.Find<ScalableFont>(fontName) };
        line.obj = new Node(text, offset);
        line.obj.Add(new BitmapText { anchor = Anchor.UpperCenter, align = Align.Center });
        line.meta = (TextMeta)line.obj.Add(new TextMeta { group = "Title", font = line.font, scale = scale });
        line.meta.SetText(text);
        line.meta.render.enabled = visible;
        lines.Add(line);
        Layout();
        Update();
    }

    public void Layout()
    {
        foreach (var line in lines)
        {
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
        int totalHeight = 0;
        foreach (var line in lines)
        {
            line.obj.LocalPosition = new Vector3(0, -frag.Y * totalHeight, 0);
            totalHeight += line.height;
        }
        offset.LocalPosition = new Vector3(0, frag.Y * (totalHeight / 2), 0);
        opacity = Maths.SmoothDampSnap(opacity, show ? 1 : 0, ref velocity, FadeSmoothTime);
        foreach (var line in lines)
            foreach (var material in line.meta.render.Materials) material.Set("_Fade", 1 - opacity);
        if (visible == opacity > 0) return;
        visible = opacity > 0;
        foreach (var line in lines) line.meta.render.enabled = visible;
    }
}
