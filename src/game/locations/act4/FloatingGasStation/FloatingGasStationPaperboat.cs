namespace Clv;

/// <summary>A paper boat that drifts across the screen once.</summary>
public class FloatingGasStationPaperboat : VexelBehavior
{
    public Node rootTransform, wobbleTransform;
    /// <summary>Stays level on the boat; optional.</summary>
    public Node wobbleTransformInverse;
    /// <summary>In radians per second, and in degrees.</summary>
    public Vector3 wobbleSpeed, wobbleAmplitude;
    /// <summary>In degrees per second.</summary>
    public float spinSpeed;
    public float bobSpeed, bobAmplitude;
    /// <summary>Half of the path in metres, and the fraction of the path that is covered per second.</summary>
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
        wobbleTransform.LocalEuler = FloatingGasStationWobble.GetRockingAngles(wobbleSpeed, wobbleAmplitude);
        wobbleTransform.LocalPosition = bobAmplitude * MathF.Sin(Clock.Time * bobSpeed) * Axis.Up;
        if (wobbleTransformInverse.Exists()) wobbleTransformInverse.LocalRotation = Quaternion.Inverse(wobbleTransform.LocalRotation);
        rootTransform.LocalEuler = new Vector3(0, Clock.Cycle(spinSpeed), 0);
        driftTime = Motion.MoveTowards(driftTime, driftTarget, driftSpeed * Clock.Delta);
        PlaceAt(driftTime);
    }

    void PlaceAt(float progress) => node.LocalPosition = node.LocalPosition with { X = screenExtent - 2 * screenExtent * Math.Clamp(progress, 0, 1) };
}
