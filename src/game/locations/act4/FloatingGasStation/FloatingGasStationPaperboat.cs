namespace Clv;

/// <summary>Folded out of opening hours. Goes by once, and one sees it go.</summary>
public class FloatingGasStationPaperboat : VexelBehavior
{
    public Node rootTransform, wobbleTransform;
    /// <summary>Stays level on it.</summary>
    public Node wobbleTransformInverse;
    /// <summary>Radians a second, and degrees.</summary>
    public Vector3 wobbleSpeed, wobbleAmplitude;
    /// <summary>Degrees a second.</summary>
    public float spinSpeed;
    public float bobSpeed, bobAmplitude;
    /// <summary>Half of its way in metres, and what share of the whole it makes in a second.</summary>
    public float screenExtent = 12, driftSpeed = 0.02f;
    public bool moving;
    public float driftTime, driftTarget;

    protected override void Start() => PlaceAt(0);

    public void Enter()
    {
        moving = true;
        driftTime = 0;
        driftTarget = 1;
    }

    protected override void Update()
    {
        if (!moving) return;
        wobbleTransform.LocalEuler = FloatingGasStationWobble.Rocking(wobbleSpeed, wobbleAmplitude);
        wobbleTransform.LocalPosition = bobAmplitude * MathF.Sin(Clock.Time * bobSpeed) * Axis.Up;
        if (wobbleTransformInverse.Exists()) wobbleTransformInverse.LocalRotation = Quaternion.Inverse(wobbleTransform.LocalRotation);
        rootTransform.LocalEuler = new Vector3(0, Clock.Cycle(spinSpeed), 0);
        driftTime = Motion.MoveTowards(driftTime, driftTarget, driftSpeed * Clock.Delta);
        PlaceAt(driftTime);
    }

    void PlaceAt(float way) => node.LocalPosition = node.LocalPosition with { X = screenExtent - 2 * screenExtent * Math.Clamp(way, 0, 1) };
}
