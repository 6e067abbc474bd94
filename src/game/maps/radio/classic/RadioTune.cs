namespace Clv.RadioClassic;

/// <summary>The tuning knob. One revolution covers the whole dial, and a short press starts or stops the search for the next station.</summary>
public class RadioTune : RadioTrigger
{
    public float timeout = 0.25f;
    public bool engaged;
    public Vector2 dialOrigin;
    /// <summary>Minimum distance from the centre, as a fraction of the knob's height. Closer to the centre, the pointer's direction is too inaccurate.</summary>
    public float minDragRadius = 0.1f;
    readonly DialDrag drag = new();

    protected override void Start() => EventManager.AddEventListener("start-conversation", () => engaged = false);

    Vector2 PointerOffset => (Pointer.position - dialOrigin) * new Vector2(Devices.Display.Width / (float)Devices.Display.Height, 1);

    void OnPointerPress()
    {
        engaged = true;
        dialOrigin = new Vector2(node.Position.X, node.Position.Y);
        drag.Begin(PointerOffset, Radio.main.frequency);
    }

    void OnPointerDrag()
    {
        if (engaged && PointerOffset.Length() > trigger.GetSize().Y * minDragRadius) Radio.main.frequency = drag.Turn(PointerOffset);
    }

    void OnPointerRelease()
    {
        if (engaged && drag.Duration < timeout) Radio.main.Autoscan();
        engaged = false;
    }

    void OnTap() => Radio.main.Autoscan();

    protected override void Update()
    {
        if (engaged) drag.Duration += Clock.RealDelta;
    }
}
