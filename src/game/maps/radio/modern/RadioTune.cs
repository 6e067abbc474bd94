namespace Clv.RadioModern;

/// <summary>The tuning knob. One revolution covers the whole dial, and a short press starts or stops the search for the next station.</summary>
public class RadioTune : VexelBehavior
{
    const float MaxPressDuration = 0.25f;

    public Node knobTransform;
    public bool isRotating;
    /// <summary>Minimum distance from the centre, in half screen heights. Closer to the centre, the pointer's direction is too inaccurate.</summary>
    public float minDragRadius = 0.01f;
    readonly DialDrag drag = new();

    protected override void Create() => knobTransform = Find("Knob");
    protected override void Start() => EventManager.AddEventListener("start-conversation", () => isRotating = false);

    Vector2 PointerOffset
    {
        get
        {
            var centre = knobTransform.Position;
            return OverlayUtility.ToNormalizedPoint(Pointer.position) - new Vector2(centre.X, centre.Y);
        }
    }

    void OnPointerPress()
    {
        isRotating = true;
        drag.Begin(PointerOffset, Radio.main.frequency);
    }

    void OnPointerRelease()
    {
        if (isRotating && drag.Duration < MaxPressDuration) Radio.main.Autoscan();
        isRotating = false;
    }

    void OnTap() => Radio.main.Autoscan();

    protected override void Update()
    {
        if (isRotating)
        {
            if (PointerOffset.Length() > minDragRadius) Radio.main.frequency = drag.Turn(PointerOffset);
            drag.Duration += Clock.RealDelta;
        }
        knobTransform.LocalEuler = new Vector3(0, 0, 180 - 360 * Math.Clamp(Radio.main.frequencySmoothed, 0, 1));
    }
}
