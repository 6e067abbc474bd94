namespace Clv;

public enum TugboatCrabState { Idle, Moving }

/// <summary>A crab that walks along the rail and rests in between.</summary>
public class TugboatCrab : VexelBehavior
{
    /// <summary>Longest walk as a fraction of the path, unless it wraps round at an end; shortest rest in seconds, of which the longest is twice as long; speed and acceleration in fractions of the path.</summary>
    public float courage = 0.01f, laziness = 3, maxSpeed = 0.01f, acceleration = 0.01f;
    /// <summary>The path that it walks on.</summary>
    public SplineTransform rail;
    public TugboatCrabState state;
    /// <summary>Positions from 0 to 1 on the path, and the speed per second.</summary>
    public float location, locationTarget, locationVelocity;
    public float idleTimeout, rotation, time, tilt;
    readonly Noise1 feelerNoise = new(64);
    Node crabBase, crabLegs, crabFeelers;
    Spline spline;

    protected override void Start()
    {
        (crabBase, crabLegs, crabFeelers) = (node.Find("Base"), node.Find("Legs"), node.Find("Base/Feelers"));
        spline = rail.spline;
        location = locationTarget = SharedRandom.Value;
    }

    protected override void Update()
    {
        if (state == TugboatCrabState.Idle) UpdateIdle();
        else UpdateMoving();
        UpdatePose();
        UpdateTransform();
    }

    void UpdateIdle()
    {
        idleTimeout = Motion.MoveTowards(idleTimeout, 0, Clock.Delta);
        if (idleTimeout > 0) return;
        locationTarget = Math.Clamp(Maths.Fraction(location + courage * (2 * SharedRandom.Value - 1)), 0, 1);
        state = TugboatCrabState.Moving;
    }

    void UpdateMoving()
    {
        location = Maths.AccelerateTowards(location, locationTarget, ref locationVelocity, acceleration, maxSpeed);
        time += MathF.Abs(locationVelocity) * 6;
        if (Maths.Approximately(location, locationTarget))
        {
            idleTimeout = laziness * (1 + SharedRandom.Value);
            state = TugboatCrabState.Idle;
        }
        rotation = Motion.MoveTowards(rotation, locationVelocity < 0 ? 1 : 0, Clock.Delta);
    }

    void UpdatePose()
    {
        float pitchNoise = feelerNoise.Cosine(Clock.Time * 0.05f), rollNoise = feelerNoise.Cosine(Clock.Time * 0.03f + 0.5f);
        crabFeelers.LocalEuler = new Vector3((2 * pitchNoise - 1) * 15, 0, (2 * rollNoise - 1) * 20);
        crabLegs.LocalEuler = new Vector3(270, crabLegs.LocalEuler.Y + locationVelocity * 360, 0);
        tilt = Motion.MoveTowards(tilt, locationVelocity != 0 ? 1 : 0, 4 * Clock.Delta);
        crabBase.LocalEuler = new Vector3(3 * MathF.Cos(MathF.PI * time) + 10 * tilt, 0, 4 * MathF.Sin(MathF.Tau * time));
    }

    void UpdateTransform()
    {
        node.Position = spline.Interpolate(location);
        var tangent = spline.Tangent(location);
        if (tangent != default) node.Forward = tangent;
        node.Rotate(Axis.Up, rotation * 180);
    }
}
