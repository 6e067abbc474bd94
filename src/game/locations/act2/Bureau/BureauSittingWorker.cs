/*
 * Turns the clerk's whole node around the vertical axis towards watchTarget, with a spring that
 * LateUpdate advances. Watch and Unwatch replace the target through React, so the turn begins 0.1
 * to 3 seconds later, and requests made in between are dropped.
 */
namespace Clv;

/// <summary>A clerk who sits on a chair and turns towards the look target.</summary>
public class BureauSittingWorker : BureauWorker
{
    /// <summary>Look target while the clerk does not watch the player character.</summary>
    public Node defaultTarget;
    public Vector3 initialForward, initialRight;
    public float dampedAngle, angleVelocity;

    protected override void Start()
    {
        watchTarget = defaultTarget;
        LookAt(defaultTarget);
        myAnimation.Play("DeskWorkerWait").NormalizedTime = SharedRandom.Value;
        (initialForward, initialRight) = (node.Forward, node.Right);
    }

    protected override void LateUpdate()
    {
        var direction = watchTarget.Exists() ? ToHorizontal(watchTarget.Position - node.Position) : initialForward;
        // The angle is measured from the forward direction stored in Start, not from the current
        // one, so the limit stays fixed to the chair. With a limit of 45, a target 90 degrees to
        // the right gives 45.
        dampedAngle = Maths.DampedSpring(dampedAngle, GetTurnAngle(direction, initialForward, initialRight), ref angleVelocity, 1);
        node.Forward = Rotations.FromAxisAngle(Axis.Up, dampedAngle).Rotate(initialForward);
    }

    public override void Watch(Node target)
    {
        if (!watchDispatched) React(() => SetTarget(target, true));
    }

    public override void Unwatch()
    {
        if (isWatching && !watchDispatched) React(() => SetTarget(defaultTarget, false));
    }

    void SetTarget(Node target, bool watches)
    {
        watchTarget = target;
        LookAt(target);
        isWatching = watches;
    }
}
