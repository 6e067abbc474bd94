namespace Clv;

/// <summary>Captions and subtitles in the Classic style: a few centred lines on a dark background near the lower edge of the screen.</summary>
public class Caption : Fragspace, ICaption
{
    const int Queue = 3800;
    /// <summary>On a narrow screen, lines may be wider than requested until they have this many columns.</summary>
    const int MinWrapLength = 40;
    /// <summary>Fraction of the screen's width up to which lines are widened on a narrow screen.</summary>
    const float MaxWidthFraction = 0.9f;
    public const float defaultMaxWidth = 0.5f;
    public static readonly Vector2 defaultPosition = new(0.5f, 0.05925926f), defaultTriggerPadding = new(0.05925926f);

    public static readonly List<Caption> all = [];

    public Renderer meshRenderer;
    public TextMeta textMeta;
    public TextTrigger textTrigger;
    public string text = "";
    /// <summary>Whether the text must be laid out again.</summary>
    public bool markUpdateTextMesh;
    public bool show;
    public float opacity, lastOpacity, fadeSpeed = 8;
    public Action onPointerPress = () => { };
    /// <summary>Maximum width of a line, in columns.</summary>
    public int wrapLength = 40;
    /// <summary>Size of a glyph's cell, in pixels.</summary>
    public Vector2 charSize;
    public Vector2 viewportPosition = defaultPosition;
    float maxWidth = defaultMaxWidth;
    /// <summary>Width of the background, relative to the height of the screen.</summary>
    float width;

    public Node HoverObj => textMeta.node;
    public bool IsVisible => opacity > 0;
    /// <summary>Area of the text, in pixels.</summary>
    public Rect TextRect => textMeta.mesh.GetScreenRect();
    public bool IsBusyFading => opacity != lastOpacity;
    public bool PressActionEnabled { get; set; }
    /// <summary>Unless captions advance by themselves, all but names of areas accept presses.</summary>
    bool CanPress => IsVisible && (PressActionEnabled || Subtitler.main.ForceEnablePressAction);

    public static Caption CreateInstance() => new Node("_Caption") { layer = ScreenManager.layer }.Add<Caption>();

    protected override void Create()
    {
        all.Add(this);
        quantized = true;
        node.Position = new Vector3(viewportPosition, 0);
        meshRenderer = (Renderer)node.Add(new Renderer { mesh = Resources.Find<Mesh>("Plate"), neverCulled = true, enabled = false });
        meshRenderer.material = Resources.Find<Material>("CaptionBox").Copy();

        var textNode = new Node("Text", node) { LocalPosition = new Vector3(0, 0, -0.01f) };
        textNode.Add(new BitmapText { anchor = Anchor.LowerCenter, align = Align.Center, enabled = false });
        textMeta = (TextMeta)textNode.Add(new TextMeta { group = "Subtitle", queue = Queue });
        textTrigger = (TextTrigger)node.Add(new TextTrigger { text = textMeta.mesh, padding = defaultTriggerPadding, enabled = false });
        SetViewportMaxWidth(defaultMaxWidth);
    }

    protected override void OnDestroyed()
    {
        all.Remove(this);
        if (IsVisible) Layer.Decrement(Layer.Subtitles);
    }

    // ---- text

    public void SetText(string text)
    {
        this.text = LocManager.main.FinalLocStringFixes(text ?? "");
        UpdateTextMesh();
    }

    /// <summary>Sets the preferred maximum width of a line, as a fraction of the screen's width.</summary>
    public void SetViewportMaxWidth(float factor)
    {
        maxWidth = factor;
        UpdateTextMesh();
    }

    public string WrapText(string text, int wrapLength = 0)
    {
        var buffer = new TextBuffer(text);
        buffer.Wrap(wrapLength == 0 ? this.wrapLength : wrapLength);
        // A space at the end would shift the centred line.
        return buffer.ToString().Replace(" \n", "\n");
    }

    public void OnTextResize() => markUpdateTextMesh = true;
    public void OnScreenResize() => markUpdateTextMesh = true;

    void UpdateTextMesh()
    {
        charSize = textMeta.GetCharSize("");
        float columns = View.width / charSize.X;
        wrapLength = Math.Max((int)(columns * maxWidth), Math.Clamp((int)(columns * MaxWidthFraction), 1, MinWrapLength));
        textMeta.SetText(WrapText(text));
        var size = textMeta.mesh.GetScreenRect().Size;
        float halfWidth = size.X / 2 + charSize.X;
        meshRenderer.material.Set("_Extent", new Vector4(halfWidth, (size.Y + charSize.X) / 2, 0, 0));
        meshRenderer.material.Set("_Dimensions", new Vector4(0, 0, 0, size.Y / 2));
        width = halfWidth * 2 / View.height;
    }

    // ---- position and fading

    public void SetViewportPosition(Vector2 position) => viewportPosition = position;
    public void SetFadeSpeed(float speed) => fadeSpeed = speed;
    public WaitForCaption WaitUntilReady(float extraTime = 0) => new(this, extraTime);

    public void SetVisible(bool state, bool immediate)
    {
        bool shouldShow = state && text != "";
        // The caption counts as fading from now on, not only from the next frame.
        if (shouldShow != show) lastOpacity = -1;
        show = shouldShow;
    }

    protected override void Update()
    {
        if (markUpdateTextMesh) UpdateTextMesh();
        markUpdateTextMesh = false;
        lastOpacity = opacity;
        opacity = Motion.MoveTowards(opacity, show ? 1 : 0, Clock.Delta * fadeSpeed);
        if (opacity > 0 && lastOpacity == 0) Layer.Increment(Layer.Subtitles);
        if (opacity == 0 && lastOpacity > 0) Layer.Decrement(Layer.Subtitles);
        textMeta.mesh.enabled = meshRenderer.enabled = IsVisible;
        textTrigger.enabled = CanPress;
        var faded = Colour.White with { A = opacity };
        meshRenderer.material.colour = faded;
        foreach (var material in textMeta.mesh.Materials) material.colour = faded;
        if (!IsVisible) return;
        // Buttons and labels at the edge may appear while the caption is shown.
        float minHeight = OverlayUtility.GetCornerButtonsTop(width);
        node.Position = new Vector3(viewportPosition.X, MathF.Max(viewportPosition.Y, minHeight) + charSize.X / View.height / 2, 0);
    }

    // ---- presses

    public void SetPointerPressHandler(Action action) => onPointerPress = action;
    /// <summary>Sets the margin around the text that accepts presses, as a fraction of the screen.</summary>
    public void SetPointerPressPadding(Vector2 padding) => textTrigger.padding = padding;

    public void OnPointerReleaseAsButton()
    {
        if (CanPress) onPointerPress();
    }

    public void OnTap() => OnPointerReleaseAsButton();
}
