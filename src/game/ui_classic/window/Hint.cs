namespace Clv;

/// <summary>A frame that closes around the selected element, and can flash. A new hint replaces the current one.</summary>
public class Hint : Fragspace, IHint
{
    /// <summary>Smoothing time of closing and opening, in seconds.</summary>
    const float SmoothTime = 0.05f;
    /// <summary>A hint that opens is removed below this value of <see cref="focus"/>.</summary>
    const float RemovalFocus = 0.2f;
    const float FlashesPerSecond = 8;
    /// <summary>On screens of at least this height, in pixels, the frame has thick strokes.</summary>
    const int LargeFrameHeight = 1400;

    public static Hint current;
    /// <summary>Distance from which the frame closes in, in pixels.</summary>
    public static int shift = 8;

    public Renderer render;
    /// <summary>The framed area, as a fraction of the screen.</summary>
    public Rect rect = new(-1, -1, 0, 0);
    /// <summary>If set, the frame stays around this node.</summary>
    public Node track;
    public Frame frame;
    /// <summary>How far the frame is closed, from 0 (open) to 1, with its target and velocity.</summary>
    public float focus, target, velocity;
    /// <summary>Whether the hint is removed once it has opened again.</summary>
    public bool expire;
    /// <summary>The flash: its strength, its opacity from -1 to 1, and its duration so far in seconds.</summary>
    public float action, pulse, time;
    /// <summary>Seconds before the hint appears.</summary>
    public float delay;
    public Colour primary = ColorTheme.primary, pressed = ColorTheme.focus;

    public static Hint Drop(Rect rect, float delay = 0)
    {
        None();
        current = (Hint)new Node("Hint") { layer = ScreenManager.layer }.Add(new Hint());
        current.rect = rect;
        current.Focus(delay);
        return current;
    }

    public static Hint Track(Node track, float delay = 0)
    {
        var hint = Drop(new Rect(-1, -1, 0, 0), delay);
        hint.track = track;
        return hint;
    }

    public static void None() => current.OrNull()?.Clear();

    protected override void Create()
    {
        render = (Renderer)node.Add(new Renderer { mesh = Resources.Find<Mesh>("HintMesh"), neverCulled = true });
        render.material = Resources.Find<Material>("Hint").Copy();
        if (View.height >= LargeFrameHeight) render.material.texture = Resources.Find<Texture>("HintFrameLarge");
    }

    /// <summary>Closes the frame, from its open state.</summary>
    public void Focus(float delay = 0) => (focus, target, this.delay) = (0, 1, delay);

    public void Clear()
    {
        target = 0;
        if (current == this) current = null;
        if (delay > 0) node.Destroy();
        else expire = true;
    }

    public void Action() => (velocity, focus, action, time) = (0, 0.5f, 1, 0);

    protected override void Update()
    {
        delay = Motion.MoveTowards(delay, 0, Clock.Delta);
        if (delay == 0) CloseIn();
        if (!expire || focus > RemovalFocus) return;
        expire = false;
        node.Destroy();
    }

    void CloseIn()
    {
        if (track.Exists())
        {
            if (!frame.Exists()) frame = Frame.GetOrCreate(track);
            rect = frame.GetViewportRect();
        }
        node.Position = new Vector3(rect.Centre, 0);
        focus = Maths.DampedSpring(focus, target, ref velocity, SmoothTime);
        action = Motion.MoveTowards(action, 0, 2 * Clock.Delta);
        if (action == 0) return;
        time += Clock.Delta;
        pulse = 1 - 2 * (FlashesPerSecond * time % 1);
    }

    protected override void BeforeDraw(Camera camera)
    {
        node.Position = new Vector3(Quantize(rect.Centre, false), 0);
        var size = rect.ToScreen().Size;
        var material = render.material;
        int halfWidth = (material.texture?.Width ?? 0) / 2, halfHeight = (material.texture?.Height ?? 0) / 2;
        float distance = (1 - focus) * shift - halfWidth;
        material.Set("_Extent", new Vector4(distance + size.X / 2, distance + size.Y / 2, 0, 0));
        material.Set("_Dimensions", new Vector4(halfWidth, halfHeight, 0, 0));
        material.Set("_Color", Colour.From(target == 0 ? primary.Vector
            : Vector4.Lerp((pressed with { A = focus }).Vector, (primary with { A = pulse }).Vector, Math.Clamp(action, 0, 1))));
        base.BeforeDraw(camera);
    }
}
