namespace Clv.UI.Classic;

/// <summary>A Classic window of a given size, with a shadow and an overlay. It fades in and out.</summary>
public class Window : Fragspace
{
    const float fadeSpeed = 8;

    public float alpha;
    public bool visible;
    public Node box, glow, overlay;
    public Renderer box_r, glow_r, overlay_r;
    /// <summary>Whether box, glow and overlay are drawn.</summary>
    public bool renderers;
    /// <summary>In pixels.</summary>
    public int width = 128, height = 128;
    public ScreenTrigger box_t, overlay_t;
    public Renderer render;

    protected override void Create()
    {
        (box, glow, overlay) = (Find("Box"), Find("Glow"), Find("Overlay"));
        (box_r, glow_r, overlay_r) = (box.Get<Renderer>(), glow.Get<Renderer>(), overlay.Get<Renderer>());
        (box_t, overlay_t) = (box.Get<ScreenTrigger>(), overlay.Get<ScreenTrigger>());
        box_r.neverCulled = glow_r.neverCulled = overlay_r.neverCulled = true;
        box_r.enabled = glow_r.enabled = overlay_r.enabled = false;
        // An empty renderer, so that this node receives BeforeDraw in every frame.
        render = (Renderer)node.Add(new Renderer { neverCulled = true });
        quantized = true;
    }

    public virtual void Open()
    {
        visible = true;
        InputManager.Escape();
    }

    public virtual void Close()
    {
        visible = false;
        InputManager.Return();
    }

    /// <summary>Sets position and size from an area in pixels.</summary>
    public virtual void SetScreenRect(Rect r)
    {
        node.Position = new Vector3(r.Centre * frag, node.Position.Z);
        SetScreenSize((int)r.Width, (int)r.Height);
    }

    public virtual void SetScreenSize(int w, int h)
    {
        (width, height) = (w, h);
        Stretch();
    }

    void Stretch() => box.LocalScale = glow.LocalScale = new Vector3(frag.X * width / 2, frag.Y * height / 2, frag.Y * height / 2);

    protected override void Update()
    {
        alpha = Motion.MoveTowards(alpha, visible ? 1 : 0, Clock.Delta * fadeSpeed);
        if (renderers != alpha > 0) renderers = box_r.enabled = glow_r.enabled = overlay_r.enabled = alpha > 0;
        if (!renderers) return;
        Stretch();
        box_r.material.Set("_Alpha", alpha);
        glow_r.material.Set("_Alpha", alpha);
        overlay_r.material.Set("_Alpha", alpha);
    }
}
