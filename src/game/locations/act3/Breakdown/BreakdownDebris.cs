namespace Clv;

/// <summary>Litter at the roadside, which the passing motorcycle blows away.</summary>
public class BreakdownDebris : VexelBehavior
{
    const string FlightClip = "BreakdownDebris";

    public float speed = 1;
    /// <summary>Whether the object moves by <see cref="finalOffset"/> and <see cref="finalEulers"/> during the clip, which itself only lifts it.</summary>
    public bool transformDebris;
    public Vector3 finalOffset, finalEulers;
    public float transformTimeBias, transformTimeScale = 1;
    Node debrisObject;
    Vector3 initialOffset, initialEulers;
    ClipState debrisAnim;

    protected override void Start()
    {
        debrisAnim = myAnimation.GetRequiredClip(FlightClip);
        debrisAnim.Speed = speed;
        debrisObject = Find("Object").Children.FirstOrDefault();
        transformDebris &= debrisObject != null;
        if (!transformDebris) return;
        initialOffset = debrisObject.LocalPosition;
        initialEulers = debrisObject.LocalEuler;
    }

    void OnTriggerEnter(Collider other)
    {
        if (other.node.name == "Motorcycle") myAnimation.Play(FlightClip);
    }

    protected override void Update()
    {
        if (!transformDebris) return;
        float t = Lerp.Linear(0, 1, Math.Clamp(debrisAnim.NormalizedTime, 0, 1), transformTimeBias, transformTimeScale);
        debrisObject.LocalPosition = initialOffset + (finalOffset - initialOffset) * t;
        debrisObject.LocalEuler = initialEulers + (finalEulers - initialEulers) * t;
    }
}
