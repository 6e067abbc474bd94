namespace Clv;

/// <summary>A boat between two ropes: it rocks, and drifts from the one to the other. The rope that it comes nearer to hangs lower.</summary>
public abstract class MooredBoat : VexelBehavior
{
    /// <summary>The part that moves.</summary>
    public Node wobble;
    /// <summary>A rope reaches one metre ahead and hangs down by one; it is stretched to its target.</summary>
    public Node tieLine, tieTarget, anchorLine, anchorTarget;
    /// <summary>Who sits in it stays upright.</summary>
    public Node[] bodies = [];
    /// <summary>To the right, and ahead.</summary>
    public Vector2 driftSpeed, driftAmplitude;
    /// <summary>About its width, its length and its mast; degrees.</summary>
    public Vector3 angularSpeed, angularAmplitude;
    public float timeOffset;

    readonly Noise1 driftX = new(32), driftY = new(32);
    Vector3[] seated = [];

    protected override void Start() => seated = Array.ConvertAll(bodies, body => body.LocalEuler);

    protected override void LateUpdate()
    {
        double now = Clock.Time + timeOffset;
        // "Angular" names the mast last; here it stands up.
        var lean = new Vector3(MathF.Cos(now * angularSpeed.X) * angularAmplitude.X, MathF.Sin(now * angularSpeed.Z) * angularAmplitude.Z, MathF.Sin(now * angularSpeed.Y) * angularAmplitude.Y);
        wobble.LocalEuler = lean;
        // From how they sat down: no clip poses them anew.
        for (int i = 0; i < bodies.Length; i++) bodies[i].LocalEuler = seated[i] - lean;

        float x = 2 * driftX.Cubic(now * driftSpeed.X) - 1, y = 2 * driftY.Cubic(now * driftSpeed.Y) - 1;
        wobble.LocalPosition = new Vector3(x * driftAmplitude.X, 0, y * driftAmplitude.Y);
        float slack = 1 - MathF.Abs(x);
        Hang(tieLine, tieTarget, slack * (y + 1));
        Hang(anchorLine, anchorTarget, slack * (1 - y));
    }

    static void Hang(Node rope, Node target, float slack)
    {
        rope.LocalScale = new Vector3(0, slack, Vector3.Distance(rope.Position, target.Position));
        rope.LookAt(target.Position);
    }
}
