namespace Clv;

/// <summary>The drawn cursor of the Classic style: a hand that is aligned to the pixels of the rendered image, and replaces the system cursor. Scripts can move it as well.</summary>
public class PseudoCursor : Fragspace
{
    const float FadeIn = 32, FadeOut = 8;
    /// <summary>Above all documents and popups.</summary>
    const int queue = 5000;
    /// <summary>Average seconds per frame above which a drawn cursor lags noticeably, so that the system cursor is used.</summary>
    const float MaxFrameTime = 1 / 25f;

    /// <summary>Whether the cursor is drawn directly onto the display, so that developers can compare.</summary>
    public static bool gui;
    [Singleton] public static PseudoCursor main;
    public static float acceleration = 16, near = -0.999f;

    public Node hover, click;
    public TextureMesh hover_t, click_t;
    public Renderer hover_r, click_r, render;
    public bool visible, suppress, pressed;
    public float opacity;
    /// <summary>Whether the cursor moves to its target by itself.</summary>
    public bool automated;
    public Vector2 target;
    public Vector3 velocity;
    float averageFrameTime;
    bool isTooSlow;

    public bool resting => automated && velocity == default;
    bool ShouldBeShown => visible && !suppress && (automated || !isTooSlow && !Devices.Mouse.IsOutside && InputManager.main.OrNull()?.ShowsPointer == true);
    /// <summary>Whether this cursor replaces the system cursor. False while no camera draws it: otherwise, there would be no cursor at all.</summary>
    public static bool ReplacesSystemCursor => main.OrNull() is { automated: false, ShouldBeShown: true } && (gui || ScreenLayer.main.OrNull()?.screenCamera.enabled == true);

    protected override void Create()
    {
        (hover, click) = (Find("Hover"), Find("Click"));
        (hover_r, click_r) = (hover.Get<Renderer>(), click.Get<Renderer>());
        (hover_t, click_t) = (hover.Get<TextureMesh>(), click.Get<TextureMesh>());
        hover_r.material.queue = click_r.material.queue = queue;
        hover_r.enabled = click_r.enabled = false;
        render = (Renderer)node.Add(new Renderer { neverCulled = true });
        click.IsActive = false;
        target = Vector.ToVector2(node.Position);
        quantized = true;
    }

    public void Show()
    {
        DebugManager.Log("Show pointer.", DebugMask.Input);
        visible = true;
    }

    public void Hide()
    {
        DebugManager.Log("Hide pointer.", DebugMask.Input);
        visible = false;
    }

    public void Press() => pressed = true;
    public void Release() => pressed = false;

    protected override void Update()
    {
        averageFrameTime += (MathF.Min(Clock.RealDelta, 0.1f) - averageFrameTime) / 20;
        isTooSlow = averageFrameTime > (isTooSlow ? MaxFrameTime * 0.8f : MaxFrameTime);
        if (DebugManager.Debug && InputHelp.GetKeyDown(Key.C)) gui = !gui;
        if (automated) node.Position = Maths.AccelerateTowards(node.Position, new Vector3(target, near), ref velocity, acceleration);
        else
        {
            FollowPointer();
            (target, velocity) = (Vector.ToVector2(node.Position), default);
        }
        UpdateImage(pressed ? click_t : hover_t);
        if (gui)
        {
            render.enabled = hover_r.enabled = click_r.enabled = false;
            return;
        }
        render.enabled = true;
        opacity = Motion.MoveTowards(opacity, ShouldBeShown ? 1 : 0, Clock.Delta * (ShouldBeShown ? FadeIn : FadeOut));
        hover_r.enabled = click_r.enabled = opacity > 0;
        (hover.IsActive, click.IsActive) = (!pressed, pressed);
    }

    void UpdateImage(TextureMesh image)
    {
        int scale = InputManager.CursorScale;
        (image.width, image.height) = (image.texture.Width * scale, image.texture.Height * scale);
        image.offset = InputManager.baseFakeCursorHotspot * scale;
        image.color.A = opacity;
    }

    void FollowPointer()
    {
        visible = Cursor.enabled && !Cursor.locked;
        pressed = Cursor.pressed;
        node.Position = new Vector3(Cursor.position, near);
    }

    protected override void BeforeDraw(Camera camera)
    {
        if (!automated) FollowPointer();
        base.BeforeDraw(camera);
    }

    protected override void DrawOnTop()
    {
        if (!gui) return;
        if (!automated) FollowPointer();
        if (!ShouldBeShown) return;
        var image = pressed ? click_t : hover_t;
        float factor = 1 / View.factor;
        var corner = Vector.ToVector2(node.Position) * new Vector2(Devices.Display.Width, Devices.Display.Height) + image.offset * factor;
        if (factor != 1) corner = new Vector2(Maths.Quantize(corner.X, factor), Maths.Quantize(corner.Y, factor));
        Immediate.Draw(image.texture, new Rect(corner.X, corner.Y, image.width * factor, image.height * factor), Colour.White);
    }
}
