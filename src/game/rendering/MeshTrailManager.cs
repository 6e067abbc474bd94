namespace Clv;

/// <summary>Shows more of the trails below its node the faster the <see cref="motionPoints"/> move.</summary>
public class MeshTrailManager : VexelBehavior
{
    const float SmoothTime = 0.5f;

    public List<Node> motionPoints = [];
    /// <summary>Motion at which no copies are drawn, and at which all are. In square roots of metres per physics step.</summary>
    public Vector2 motionRange = new(0, 1);
    public List<MeshTrail> meshTrails = [];
    /// <summary>Fraction of the copies that is currently drawn.</summary>
    public float delta;
    Vector3[] lastMotionPoints;
    float deltaVelocity;

    protected override void Create()
    {
        meshTrails = node.GetAllInChildren<MeshTrail>();
        foreach (var trail in meshTrails) trail.manager = this;
        lastMotionPoints = new Vector3[motionPoints.Count];
    }

    protected override void PhysicsStep()
    {
        float motion = 0;
        for (int i = 0; i < lastMotionPoints.Length; i++)
        {
            var position = motionPoints[i].Position;
            var movement = Vector3.Abs(position - lastMotionPoints[i]);
            lastMotionPoints[i] = position;
            motion = MathF.Max(motion, movement.X + movement.Y + movement.Z);
        }
        float targetFraction = Math.Clamp((MathF.Sqrt(motion) - motionRange.X) / (motionRange.Y - motionRange.X), 0, 1);
        delta = Maths.DampedSpring(delta, targetFraction, ref deltaVelocity, SmoothTime, float.PositiveInfinity, Clock.Step);
        foreach (var trail in meshTrails) trail.frameMultiplier = delta;
    }
}
