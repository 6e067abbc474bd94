/*
 * The Move coroutine decides when the crab runs and where to, by setting the direction and the
 * target speed. Update brings the real speed towards that target, moves and turns the node, and
 * animates the parts by the distance covered, so that they stand still when the crab does. At the
 * edge of the area, KeepInside overrules the coroutine until its next run.
 */
namespace Clv;

/// <summary>A hermit crab that runs in random directions, with pauses, inside a rectangle.</summary>
public class BureauCrab : VexelBehavior
{
    public Node crabBase, crabLegs, crabShell;
    public float maxSpeed;
    /// <summary>Allowed area in world coordinates. <see cref="zRange"/> goes from minimum to maximum, <see cref="xRange"/> from maximum to minimum.</summary>
    public Vector2 zRange, xRange;
    /// <summary>Distance covered, in metres. Drives the movements of legs, body and shell.</summary>
    public float time;
    public float speed, targetSpeed;
    public Vector3 direction;

    protected override void Start()
    {
        node.Position = node.Position with { X = SharedRandom.Range(xRange.Y, xRange.X), Z = SharedRandom.Range(zRange.X, zRange.Y) };
        node.LocalEuler = new Vector3(0, SharedRandom.Range(0, 360), 0);
        KeepInside();
    }

    protected override void OnEnabled() => StartCoroutine(Move());

    IEnumerator<Wait> Move()
    {
        while (enabled)
        {
            // About half of the runs keep the previous direction. A run lasts 0.5 to 2 seconds,
            // the pause after it 1 to 5.
            if (SharedRandom.Value > 0.5f) direction = Rotations.FromAxisAngle(Axis.Up, 360 * SharedRandom.Value).Rotate(Axis.Forward);
            targetSpeed = maxSpeed;
            yield return Wait.Seconds(0.5f + 1.5f * SharedRandom.Value);
            targetSpeed = 0;
            yield return Wait.Seconds(1 + 4 * SharedRandom.Value);
        }
    }

    protected override void Update()
    {
        time += Clock.Delta * speed;
        AnimateParts();
        // The step uses the speed from before this frame's change, the same that was added to the
        // distance above.
        float previousSpeed = speed;
        speed = Motion.MoveTowards(speed, targetSpeed, 5 * Clock.Delta);
        node.Position += direction * (Clock.Delta * previousSpeed);
        node.Forward = Motion.MoveTowards(node.Forward, direction, Clock.Delta * 10 * maxSpeed);
        KeepInside();
    }

    void AnimateParts()
    {
        float phase = time * MathF.Tau;
        // Per metre the legs turn twice (720 degrees), the body rocks twice and the shell sways
        // once, between 0 and -10 degrees.
        crabLegs.LocalEuler = new Vector3(0, 0, time * 720);
        crabBase.LocalEuler = new Vector3(5 * MathF.Sin(2 * phase), 0, 0);
        crabShell.LocalEuler = new Vector3(-5 * (MathF.Sin(phase) + 1), -5 * (MathF.Cos(phase) + 1), 0);
    }

    void KeepInside()
    {
        var position = node.Position;
        // Math.Clamp throws if the minimum exceeds the maximum, so both ranges must keep their
        // opposite orders.
        var clampedPosition = position with { X = Math.Clamp(position.X, xRange.Y, xRange.X), Z = Math.Clamp(position.Z, zRange.X, zRange.Y) };
        if (clampedPosition == position) return;
        node.Position = clampedPosition;
        targetSpeed = 0;
        // The crab slows down while already heading back inside, and the next run may keep this
        // direction.
        direction = -direction;
    }
}
