namespace Clv;

/// <summary>A drawn hand, for scenes that want one: it follows the pointer, in whose place it is seen, or moves by itself.</summary>
public class PseudoCursor : Fragspace
{
    const float fadeIn = 32, fadeOut = 8;
    const int queue = 4096;

    /// <summary>Drawn straight onto the display, for developers to compare.</summary>
    public static bool gui;
    public static PseudoCursor main;
    public static float acceleration = 16, near = -0.999f;

    public Node hover, click;
    public TextureMesh hover_t, click_t;
    public Renderer hover_r, click_r, render;
    public bool visible, suppress, pressed;
    public float opacity;
    /// <summary>Goes to its target by itself.</summary>
    public bool automated;
    public Vector2 target;
    public Vector3 velocity;
    /// <summary>The system's pointer is away on its behalf.</summary>
    bool hides;

    public bool resting => automated && velocity == default;
    /// <summary>A window that holds the input shows the system's own pointer.</summary>
    bool Wanted => visible && !suppress && (automated || !InputManager.main.Exists() || !InputManager.main.escaped);

    protected override void Create()
    {
        if (!main.Exists()) main = this;
        (hover, click) = (Find("Hover"), Find("Click"));
        (hover_r, click_r) = (hover.Get<Renderer>(), click.Get<Renderer>());
        (hover_t, click_t) = (hover.Get<TextureMesh>(), click.Get<TextureMesh>());
        hover_r.material.queue = click_r.material.queue = queue;
        hover_r.enabled = click_r.enabled = false;
        render = (Renderer)node.Add(new Renderer { neverCulled = true });
        click.Active = false;
        target = Vector.ToVector2(node.Position);
        quantized = true;
    }

    protected override void Disabled() => TakePlace(false);

    /// <summary>There is never more than one pointer.</summary>
    void TakePlace(bool yes)
    {
        if (yes || hides) Cursor.hide = yes;
        hides = yes;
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
        if (DebugManager.Debug && InputHelp.GetKeyDown(Key.C)) gui = !gui;
        if (automated) node.Position = Maths.AccelerateTowards(node.Position, new Vector3(target, near), ref velocity, acceleration);
        else
        {
            FollowPointer();
            (target, velocity) = (Vector.ToVector2(node.Position), default);
            TakePlace(Wanted);
        }
        if (gui)
        {
            render.enabled = hover_r.enabled = click_r.enabled = false;
            return;
        }
        render.enabled = true;
        opacity = Motion.Towards(opacity, Wanted ? 1 : 0, Clock.Delta * (Wanted ? fadeIn : fadeOut));
        hover_r.enabled = click_r.enabled = opacity > 0;
        (hover.Active, click.Active) = (!pressed, pressed);
        hover_t.color.A = click_t.color.A = opacity;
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
        if (!Wanted) return;
        var image = pressed ? click_t : hover_t;
        float factor = 1 / View.factor;
        var corner = Vector.ToVector2(node.Position) * new Vector2(Devices.Display.Width, Devices.Display.Height) + image.offset;
        if (factor != 1) corner = new Vector2(Maths.Quantize(corner.X, factor), Maths.Quantize(corner.Y, factor));
        Immediate.Draw(image.texture, new Rect(corner.X, corner.Y, image.texture.width * factor, image.texture.height * factor), Colour.White);
    }
}
