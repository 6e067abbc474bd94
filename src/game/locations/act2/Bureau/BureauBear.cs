/*
 * A coroutine keeps picking a point of interest, while Watch and Unwatch set or clear a target
 * that goes before it. LateUpdate takes whichever target there is, turns it into an angle limited
 * to both sides and lets the head follow through a damped spring.
 */
namespace Clv;

/// <summary>A bear that turns its head towards points of interest, or towards the player character in the room.</summary>
public class BureauBear : VexelBehavior
{
    const float SmoothTime = 1;

    public Node head, watchTarget;
    public float watchTurnAngle = 45;
    /// <summary>Look targets, chosen at random. Without any, those of <see cref="BureauBearManager"/> are used.</summary>
    public Node[] pointsOfInterest = [];
    public Vector3 initialForward, initialRight;
    public float dampedAngle, angleVelocity;
    public Node pointOfInterest;

    protected override void Start()
    {
        // A random starting point keeps several bears from moving in step.
        myAnimation.Play("BearIdle").NormalizedTime = SharedRandom.Value;
        (initialForward, initialRight) = (node.Forward, node.Right);
        pointOfInterest = BureauBearManager.main.pointsOfInterest.FirstOrDefault();
        StartCoroutine(ChangePointOfInterest());
    }

    public void Watch(Node target) => watchTarget = target;
    public void Unwatch() => watchTarget = null;

    IEnumerator<Wait> ChangePointOfInterest()
    {
        while (true)
        {
            var points = pointsOfInterest.Length > 0 ? pointsOfInterest : BureauBearManager.main.pointsOfInterest;
            if (points.Length > 0) pointOfInterest = SharedRandom.Pick(points);
            // The choice goes on while a target is being watched, but shows only after Unwatch.
            yield return Wait.Seconds(SharedRandom.Range(5, 15));
        }
    }

    protected override void LateUpdate()
    {
        // Nodes that no longer exist count as null here. With no target left, the head swings back
        // to angle 0, straight ahead.
        var target = watchTarget.OrNull() ?? pointOfInterest.OrNull();
        dampedAngle = Maths.DampedSpring(dampedAngle, target == null ? 0 : GetTurnAngle(target), ref angleVelocity, SmoothTime);
        head.Forward = Rotations.FromAxisAngle(Axis.Up, dampedAngle).Rotate(initialForward);
    }

    float GetTurnAngle(Node target)
    {
        // Height is dropped, so the head turns sideways but does not nod.
        var direction = ((target.Position - head.Position) with { Y = 0 }).Normalized();
        float angle = Rotations.Angle(direction, initialForward);
        // The angle has no sign of its own; the side comes from the right-hand vector. With a
        // limit of 45, a target 30 degrees to the left gives -30 and one 90 degrees to the right
        // gives 45.
        return Math.Clamp(Vector3.Dot(direction, initialRight) < 0 ? -angle : angle, -watchTurnAngle, watchTurnAngle);
    }
}
