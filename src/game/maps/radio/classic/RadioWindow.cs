namespace Clv.RadioClassic;

/// <summary>The radio as a small typed panel: a lever, a switch, two rows of figures with a needle over them, and a knob.</summary>
public partial class RadioWindow : RadioGamepad, IRadioWindow, IDismissable
{
    const float fadeSpeed = 8;
    /// <summary>Medium waves lie closer together at the lower end.</summary>
    public static readonly string labelText = "AM  530  580  700  880  1200  1700  kHz\n\nFM  87  90  93  95  99 102 104 108  MHz";

    [Singleton] public static RadioWindow main;

    /// <summary>Of one letter, and half of all of them, in pixels.</summary>
    public Vector2 glyph, extent;
    public TextMeta labels;
    public float alpha;
    public bool visible;

    public bool isOpened => visible;

    protected override void Create()
    {
        FindParts();
        Material.Global.Set("_RadioAlpha", 0);
    }

    protected override void OnEnabled() => labels.SetText(labelText);

    protected override void Start()
    {
        EventManager.AddEventListener("start-conversation", Close);
        // Comes with every new size of the picture, also where letters keep theirs.
        EventManager.AddEventListener("refresh-text", Measure);
    }

    // ---- opened and closed

    public void Open()
    {
        if (visible) return;
        visible = true;
        Measure();
        AcquireGamepad();
        Stick.locked = Actor.suppressAll = true;
    }

    public override void Close()
    {
        if (!visible) return;
        visible = false;
        ReleaseGamepad();
        Stick.locked = Actor.suppressAll = false;
    }

    public void Toggle()
    {
        if (visible) Close();
        else Open();
    }

    int IDismissable.dismissOrder => Layer.Widgets * 1000;
    bool IDismissable.dismissPass => !visible;

    bool IDismissable.Dismiss()
    {
        Close();
        return true;
    }

    ScreenTrigger Selected => selected switch { 0 => trigger_p, 1 => trigger_b, 2 => trigger_t, _ => null };

    protected override IHint Frame()
    {
        var (middle, half) = (new Vector2(Selected.node.Position.X, Selected.node.Position.Y), Selected.GetSize() / 2);
        var frame = Hint.Drop(Rect.Between(middle - half, middle + half));
        frame.primary = frame.pressed = ColorTheme.primary;
        return frame;
    }

    // ---- every frame

    protected override void Update()
    {
        UpdateGamepad(visible && alpha == 1);
        // Whoever has read over it in the meantime has let go of the stick.
        if (visible) Stick.locked = true;
        alpha = Motion.MoveTowards(alpha, visible ? 1 : 0, fadeSpeed * Clock.Delta);
        Material.Global.Set("_RadioAlpha", alpha);
        labels.render.colour = ColorTheme.primary with { A = alpha };
        trigger_o.enabled = alpha > 0;
        if (offset.Active != alpha > 0)
        {
            offset.Active = alpha > 0;
            if (alpha > 0) Layer.Increment(Layer.Widgets);
            else Layer.Decrement(Layer.Widgets);
        }
        if (alpha != 0) Layout();
    }
}
