namespace Clv.RadioClassic;

/// <summary>The radio in the Classic style: a small panel with two switches, two frequency scales with one needle, and a knob.</summary>
public partial class RadioWindow : RadioGamepad, IRadioWindow, IDismissable
{
    const float FadeSpeed = 8;
    /// <summary>On the AM scale, which is quadratic, neighbouring numbers differ less at the lower end.</summary>
    public static readonly string labelText = "AM  530  580  700  880  1200  1700  kHz\n\nFM  87  90  93  95  99 102 104 108  MHz";

    [Singleton] public static RadioWindow main;

    /// <summary>Size of a glyph, and half the size of the labels, in game pixels.</summary>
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
        // This event comes with each new screen size, even if the text size stays the same.
        EventManager.AddEventListener("refresh-text", FitTextSize);
    }

    // ---- open and close

    public void Open()
    {
        if (visible) return;
        visible = true;
        FitTextSize();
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

    ScreenTrigger SelectedTrigger => selectedControl switch { 0 => trigger_p, 1 => trigger_b, 2 => trigger_t, _ => null };

    protected override IHint CreateHint()
    {
        var (centre, halfSize) = (new Vector2(SelectedTrigger.node.Position.X, SelectedTrigger.node.Position.Y), SelectedTrigger.GetSize() / 2);
        var frame = Hint.Drop(Rect.Between(centre - halfSize, centre + halfSize));
        frame.primary = frame.pressed = ColorTheme.primary;
        return frame;
    }

    // ---- update

    protected override void Update()
    {
        UpdateGamepad(visible && alpha == 1);
        // Documents that were opened over the radio unlock the stick when they close.
        if (visible) Stick.locked = true;
        alpha = Motion.MoveTowards(alpha, visible ? 1 : 0, FadeSpeed * Clock.Delta);
        Material.Global.Set("_RadioAlpha", alpha);
        labels.render.colour = ColorTheme.primary with { A = alpha };
        trigger_o.enabled = alpha > 0;
        if (offset.IsActive != alpha > 0)
        {
            offset.IsActive = alpha > 0;
            if (alpha > 0) Layer.Increment(Layer.Widgets);
            else Layer.Decrement(Layer.Widgets);
        }
        if (alpha != 0) Layout();
    }
}
