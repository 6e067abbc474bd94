namespace Clv;

/// <summary>
/// The text window of the Classic style: a dark background as high as its text. It is placed near its target, if it has one, and its arrow can point at the target or at the speaker.
/// Runs after the camera has moved.
/// </summary>
[Order(80)]
public partial class TextWindow : Fragspace
{
    public enum Placement { Auto, Above, Below }
    [Flags]
    public enum Locking { None, Horizontal, Vertical, All }

    const float FadeSpeed = 4;
    /// <summary>Columns of the window that stay empty, both sides together.</summary>
    const int padding = 6;
    /// <summary>Letters that an automatically placed window holds at most if its height is not given.</summary>
    const int MaxLetters = 560;
    /// <summary>Minimum number of letters for which an automatically placed window reserves room.</summary>
    const int ReservedLetters = 350;

    /// <summary>Pixels that stay free at the edges of the screen, and between the window and its target.</summary>
    public static int margin = 32;
    /// <summary>Vertical position of windows that are locked there, and of others for which nothing determines one, as a fraction of the screen.</summary>
    public static float baseline = 0.5f;
    public static float epsilon = 0.001f;
    /// <summary>Usual minimum and maximum size, in columns and lines.</summary>
    public static (int x, int y) min = (25, 6), max = (75, 20);
    /// <summary>Fraction of the screen for the text of a window whose size nothing else determines.</summary>
    public static Vector2 ratio = new(0.65f, 0.35f);

    /// <summary>The window's target.</summary>
    public Node track;
    public Placement placement;
    public Locking locking;
    /// <summary>Used without a target, as a fraction of the screen. Below 0 there is no given position.</summary>
    public Vector2 position = new(-1);
    public float depth;
    /// <summary>In columns and lines; -1 if not given.</summary>
    public int width = -1, height = -1;
    /// <summary>In lines. The pages of a <see cref="PopupWindow"/> may exceed <see cref="max"/>.</summary>
    public int maxHeight = max.y;
    public int queue = -1;
    public bool arrow = true;
    /// <summary>Whether the window moves along with its target.</summary>
    public bool continuous;
    /// <summary>Further nodes that should stay visible. Null: the window does not look for a position where it covers little.</summary>
    public List<Node> avoided;
    /// <summary>Returns the speakers, and how many lines each has. Used to find a position from which the window can point at them.</summary>
    public Func<IEnumerable<(SkinnedMesh character, int lines)>> speakers;
    public bool ignoreLocColumnWidth;
    /// <summary>Name of a template for the text; empty for a plain one.</summary>
    public string overrideTextTemplate;
    public bool disableWindowTrigger;

    public TextArea area;
    public Renderer render;
    public ScreenTrigger trigger;
    public float opacity;
    public bool visible;
    /// <summary>Size of the arrow, from 0 to 1.</summary>
    public float arrowScale => MathF.Max(MathF.Max(arrowScales.X, arrowScales.Y), MathF.Max(arrowScales.Z, arrowScales.W));
    /// <summary>Position of the arrow in a window without a target: -1 is left, 1 is right.</summary>
    public float arrowPosition;
    public Frame frame;
    /// <summary>Area of the target when the window opened or, if it is <see cref="continuous"/>, in this frame. As a fraction of the screen.</summary>
    public Rect rect;
    public int _width, _height;
    public bool _arrow;
    public Node _track;
    Placement plc;

    public Placement finalPlacement => plc;
    int VerticalSign => plc == Placement.Above ? 1 : -1;

    protected override void Create()
    {
        node.layer = ScreenManager.layer;
        var text = string.IsNullOrEmpty(overrideTextTemplate) ? new Node("Text", node) : Templates.Create(overrideTextTemplate, node);
        text.name = "Text";
        text.LocalPosition = default;
        area = text.GetOrAdd<TextArea>();
        (area.width, area.height) = min;
        area.opacity = 0;
        area.Hide();

        render = (Renderer)node.Add(new Renderer { mesh = Resources.Find<Mesh>("TextWindow"), neverCulled = true, enabled = false });
        render.SetSharedMaterials(Resources.Find<Material>("TextWindowDisc").Copy(), Resources.Find<Material>("TextWindowBox").Copy());
        // A press anywhere speeds up the text.
        trigger = (ScreenTrigger)node.Add(new ScreenTrigger { min = new(-100), max = new(100), enabled = false });
        _arrow = arrow;
        Material.Global.Set("_NoGlow", 0f);
    }

    protected override void Start()
    {
        Resize();
        // Adapts the text area to its new size, unless text has already been written.
        if (area.history.empty && area.mutable.empty) area.Empty();
    }

    // ---- opening and closing

    public void Open()
    {
        if (!visible)
        {
            plc = Placement.Auto;
            remainingSettlingFrames = SettlingFrames;
            Gamepad.Add(area);
        }
        visible = true;
        _track = null;
        FindFrame();
        rect = frame.Exists() ? frame.GetViewportRect() : new Rect(position.X, position.Y, 0, 0);
        area.Show();
        Send("OnWindowOpen");
    }

    public void Close()
    {
        visible = area.press = false;
        area.Hide();
        Gamepad.Remove(area);
        Send("OnWindowClose");
    }

    public void Write(string text) => area.Write(text);
    public void ClearText() => area.Clear();
    public void Top() => area.Top();
    public void ReInstallMeta() => area.meta.ReInstall();

    /// <summary>Reports each typed letter to a typewriter, with the tags that have to be closed behind it.</summary>
    public void SetupZaveriPrinter(ITypewriterBuffer buffer) => area.printer.peek = letter =>
    {
        // At the end of a line its tags are already closed, so the previous ones stay valid.
        if (letter != TextPrinter.newline) buffer.ClosingTags = [.. area.printer.opened];
        buffer.OnLetterPrinted(letter);
    };

    // ---- pointer events

    public void OnPointerPress() => area.press = true;
    public void OnPointerRelease() => area.press = false;
    public void OnPointerReleaseAsButton() => area.press = false;

    // ---- size

    void Resize()
    {
        _width = GetColumns(chosenColumns);
        _height = Math.Clamp(height >= 0 ? height : GetDefaultRows(_width), min.y, maxHeight);
        if (area.width == _width && area.height == _height) return;
        (area.width, area.height) = (_width, _height);
        area.reflow = true;
    }

    /// <summary>Returns the number of rows of a window without a given height.</summary>
    int GetDefaultRows(int columns) => Math.Min((int)(ratio.Y * view.Y / area.glyph.Y), IsAutoPlaced ? MaxLetters / columns : max.y);

    /// <summary>Returns the rows for which the window reserves room. With a very large text size, these are more than it has at first.</summary>
    int GetReservedRows(int columns) => Math.Max(GetDefaultRows(columns), ReservedLetters / columns);

    /// <summary>Returns the number of columns. It is always odd, so that there is a middle column. On a narrow screen with a very large text size, it can be below the minimum.</summary>
    int GetColumns(int preferredColumns = -1)
    {
        int columns = width >= 0 ? width : preferredColumns >= 0 ? preferredColumns : Math.Clamp((int)(ratio.X * view.X / area.glyph.X), min.x, max.x);
        if (!ignoreLocColumnWidth) columns += LocManager.main.activeLanguage.columnWidthAdjustment;
        int maxColumns = (int)((view.X - 2 * margin) / area.glyph.X) - padding;
        return Math.Max(Math.Min(Math.Clamp(columns, min.x, max.x) | 1, (maxColumns - 1) | 1), 1);
    }

    void FindFrame()
    {
        if (track == _track && (frame.Exists() || !track.Exists())) return;
        _track = track.OrNull();
        frame = _track == null ? null : Frame.GetOrCreate(_track);
    }

    // ---- update

    protected override void LateUpdate()
    {
        Resize();
        FindFrame();
        var box = new Dimensions(area, _width, view);
        UpdatePosition(box);
        opacity = Motion.MoveTowards(opacity, visible ? 1 : 0, Clock.Delta * FadeSpeed);
        render.enabled = opacity > 0;
        trigger.enabled = opacity > 0 && !disableWindowTrigger;
        UpdateMaterials(box);
    }

    void UpdateMaterials(in Dimensions box)
    {
        var (glow, background) = (render.Materials[0], render.Materials[1]);
        var (arrowHeights, tipPosition) = (arrowScales * box.ArrowSize, tip + tipLag);
        var middle = new Vector4(0, 0, 0, (box.ArrowSize + box.WindowHeight / 2) * VerticalSign);
        background.Set("_Extent", new Vector4(box.HalfWidth, box.WindowHeight / 2, 0, 0));
        background.Set("_Triangle", new Vector4(arrowHeights.X, arrowHeights.Z, tipPosition.X, 0));
        background.Set("_Sides", new Vector4(arrowHeights.Y, arrowHeights.W, tipPosition.Y, 0));
        background.Set("_Dimensions", middle);
        background.Set("_Step", Math.Max(1, area.meta.mesh.font.LineHeight / 20));
        glow.Set("_Scale", new Vector4(2 * box.HalfWidth, MathF.Max(box.WindowHeight, 10 * area.glyph.Y), 0, 0));
        glow.Set("_Dimensions", middle);
        if (queue >= 0) background.queue = glow.queue = queue;
        area.queue = queue;
    }

    protected override void BeforeDraw(Camera camera)
    {
        base.BeforeDraw(camera);
        float lines = area.size.Y * view.Y / area.glyph.Y;
        render.Materials[0].colour = Colour.White with { A = Math.Clamp(lines / 5, 0.7f, 1) * opacity };
        render.Materials[1].colour = Colour.White with { A = opacity };
    }
}
