namespace Clv.RadioModern;

/// <summary>The knob: once round is the whole dial. A short press lets the radio look for the next station.</summary>
public class RadioTune : VexelBehavior
{
    const float shortPress = 0.25f;

    public Node knobTransform;
    public bool isRotating;
    /// <summary>Nearer to the middle a hand has no direction.</summary>
    public float minDragRadius = 0.01f;
    readonly DialDrag drag = new();

    protected override void Create() => knobTransform = Find("Knob");
    protected override void Start() => EventManager.AddEventListener("start-conversation", () => isRotating = false);

    Vector2 Reach
    {
        get
        {
            var middle = knobTransform.Position;
            return OverlayUtility.ToNormalizedPoint(Pointer.position) - new Vector2(middle.X, middle.Y);
        }
    }

    void OnPointerPress()
    {
        isRotating = true;
        drag.Begin(Reach, Radio.main.frequency);
    }

    void OnPointerRelease()
    {
        if (isRotating && drag.time < shortPress) Radio.main.Autoscan();
        isRotating = false;
    }

    void OnTap() => Radio.main.Autoscan();

    protected override void Update()
    {
        if (isRotating)
        {
            if (Reach.Length() > minDragRadius) Radio.main.frequency = drag.Turn(Reach);
            drag.time += Clock.RealDelta;
        }
        knobTransform.LocalEuler = new Vector3(0, 0, 180 - 360 * Math.Clamp(Radio.main.frequencySmoothed, 0, 1));
    }
}
