namespace Clv;

/// <summary>A boat on two ropes. It rocks and drifts, and the ropes tighten and slacken.</summary>
public abstract class MooredBoat : VexelBehavior
{
    /// <summary>The part that moves.</summary>
    public Node wobble;
    /// <summary>A rope is modelled one metre long, and stretched to its target.</summary>
    public Node tieLine, tieTarget, anchorLine, anchorTarget;
    /// <summary>Passengers, who stay upright.</summary>
    public Node[] bodies = [];
    /// <summary>X to the right, y forwards.</summary>
    public Vector2 driftSpeed, driftAmplitude;
    /// <summary>Around the lateral, the longitudinal and the vertical axis. Speed in radians per second, amplitude in degrees.</summary>
    public Vector3 angularSpeed, angularAmplitude;
    public float timeOffset;

    readonly Noise1 driftX = new(32), driftY = new(32);
    Vector3[] initialEulers = [];

    protected override void Start() => initialEulers = Array.ConvertAll(bodies, body => body.LocalEuler);

    protected override void LateUpdate()
    {
        double time = Clock.Time + timeOffset;
        // These fields have the vertical axis last, Euler angles have it second.
        var rotation = new Vector3(MathF.Cos(time * angularSpeed.X) * angularAmplitude.X, MathF.Sin(time * angularSpeed.Z) * angularAmplitude.Z, MathF.Sin(time * angularSpeed.Y) * angularAmplitude.Y);
        wobble.LocalEuler = rotation;
        // Relative to the initial rotation, because no clip resets the bodies.
        for (int i = 0; i < bodies.Length; i++) bodies[i].LocalEuler = initialEulers[i] - rotation;

        float x = 2 * driftX.Cubic(time * driftSpeed.X) - 1, y = 2 * driftY.Cubic(time * driftSpeed.Y) - 1;
        wobble.LocalPosition = new Vector3(x * driftAmplitude.X, 0, y * driftAmplitude.Y);
        float slack = 1 - MathF.Abs(x);
        StretchRope(tieLine, tieTarget, slack * (y + 1));
        StretchRope(anchorLine, anchorTarget, slack * (1 - y));
    }

    static void StretchRope(Node rope, Node target, float slack)
    {
        rope.LocalScale = new Vector3(0, slack, Vector3.Distance(rope.Position, target.Position));
        rope.LookAt(target.Position);
    }
}
