/*
 * Moves a rider through boarding, riding and getting off, one state update per frame. Mount and
 * Dismount choose a state and a timeout; the pending states count that down and then start the
 * movement. MountApproaching has no update here because the ApproachSeat coroutine drives it, and
 * Walk needs none. Both directions share mountTime, mountPosition and mountRotation, which hold
 * the starting pose when getting on but the landing pose when getting off.
 */
namespace Clv;

// Updates of each state, every frame after the animation.
public partial class DistilleryShuttleRider
{
    protected override void LateUpdate()
    {
        switch (state)
        {
            case DistilleryShuttleState.WalkApproaching: UpdateWalkApproaching(); break;
            case DistilleryShuttleState.MountPending: UpdateMountPending(); break;
            case DistilleryShuttleState.Mount: UpdateMount(); break;
            case DistilleryShuttleState.Riding: UpdateRiding(); break;
            case DistilleryShuttleState.DismountPending: UpdateDismountPending(); break;
            case DistilleryShuttleState.Dismount: UpdateDismount(); break;
        }
    }

    /// <summary>
    /// Counts down without passing zero, which is why the exact comparison works. A timeout of 0
    /// ends in the same call.
    /// </summary>
    bool AdvanceTimeout()
    {
        actionTimeout = Motion.MoveTowards(actionTimeout, 0, Clock.Delta);
        return actionTimeout == 0;
    }

    /// <summary>
    /// Keeps the rider counted as a passenger until the timeout ends, so that Mount can reuse the
    /// place in the count during this time.
    /// </summary>
    public virtual void UpdateWalkApproaching()
    {
        if (!AdvanceTimeout()) return;
        // Must come before the AreAllWalking check, which includes this rider. The last rider to
        // reach Walk triggers the event.
        state = DistilleryShuttleState.Walk;
        Shuttle.totalPassengers = Math.Max(Shuttle.totalPassengers - 1, 0);
        if (AreAllWalking) EventManager.TriggerEvent("shuttle-passengers-dismounted");
    }

    // ---- getting on

    public virtual void UpdateMountPending()
    {
        if (!AdvanceTimeout()) return;
        state = DistilleryShuttleState.MountApproaching;
        StartCoroutine(ApproachSeat());
    }

    /// <summary>
    /// Walks to the seat, then hands over to UpdateMount. Dismount cancels this by changing the
    /// state during the wait.
    /// </summary>
    IEnumerator<Wait> ApproachSeat()
    {
        yield return StartCoroutine(manager.MoveToAndWait(attachment, 2));
        // Another script may have sent the character elsewhere.
        if (state != DistilleryShuttleState.MountApproaching || Vector3.Distance(node.Position, attachment.Position) > MaxMountDistance) yield break;
        // From here until the end of UpdateDismount the node is placed by hand, so navigation must
        // not move it as well.
        agent.enabled = false;
        if (poi.Exists()) poi.baseTransform = Shuttle.node;
        shadow.FadeOut();
        state = DistilleryShuttleState.Mount;
        mount.Enabled = true;
        mountTime = mount.Weight = 0;
        (mountPosition, mountRotation) = (node.Position, node.Rotation);
        OnStartedMount();
    }

    public virtual void UpdateMount()
    {
        // At a speed of 0.5, getting on takes two seconds.
        mountTime = Motion.MoveTowards(mountTime, 1, MountSpeed * Clock.Delta);
        float progress = Lerp.EaseIn(0, 1, mountTime);
        mount.NormalizedTime = progress;
        // The clip fades in over the first tenth of its progress and out over the last: the weight
        // is 0.5 at progress 0.05, 1 at 0.5, and 0.5 again at 0.95.
        mount.Weight = Lerp.Linear(0, 1, progress, 0, 0.1f) * Lerp.Linear(1, 0, progress, 0.9f, 0.1f);
        // The seat is read again each frame, so the rider still ends up in it if the shuttle moves
        // meanwhile.
        node.SetPositionAndRotation(Vector3.Lerp(mountPosition, attachment.Position, mountTime), Quaternion.Slerp(mountRotation, attachment.Rotation, mountTime));
        // The steering clips lie on a lower layer and have to be running before the mount clip
        // fades out above them.
        if (mountTime > 0.5f) SetSteeringClipsEnabled(true);
        if (mountTime < 1) return;
        mount.Enabled = false;
        TakeSeat();
    }

    /// <summary>Leans the rider backwards and forwards with the shuttle's speed, and to the outside of bends.</summary>
    public virtual void UpdateRiding()
    {
        node.SetPositionAndRotation(attachment.Position, attachment.Rotation);
        float pitch = Math.Clamp(Shuttle.bodyPitch + 0.5f * Shuttle.suspensionPitch, -1, 1), backwardFraction = 0.5f * pitch + 0.5f;
        float roll = Math.Clamp(2 * Shuttle.bodyRoll + 0.5f * Shuttle.suspensionRoll, -1, 1), rightFraction = 0.5f * roll + 0.5f;
        // Shares the weight between the two axes by their strength, so that the four weights add
        // up to 1. With pitch 0.6 and roll -0.2 this is 0.7, giving forward 0.14, backward 0.56,
        // left 0.18 and right 0.12. Without any lean each clip gets 0.25.
        float pitchFraction = 0.5f * (MathF.Abs(pitch) - MathF.Abs(roll)) + 0.5f;
        steerForward.Weight = (1 - backwardFraction) * pitchFraction;
        steerBackward.Weight = backwardFraction * pitchFraction;
        steerLeft.Weight = (1 - rightFraction) * (1 - pitchFraction);
        steerRight.Weight = rightFraction * (1 - pitchFraction);
        // All four clips get the same time, so the blended poses match the wheel: a rotation of 90
        // degrees is a quarter of the clip.
        foreach (var clip in SteeringClips) clip.NormalizedTime = Shuttle.wheelRotation / 360;
    }

    // ---- getting off

    public virtual void UpdateDismountPending()
    {
        if (!AdvanceTimeout()) return;
        var seatPosition = attachment.Position;
        // Without navigable ground in range, the rider lands at the height of the seat.
        mountPosition = Navigation.FindNearest(seatPosition, out var hit, GroundSearchDistance) ? hit.Point : seatPosition;
        var awayFromSeat = -attachment.Forward;
        dismountRotation = Rotations.LookRotation(awayFromSeat, node.Up) ?? node.Rotation;
        // Dropping Y makes the rider land upright even if the shuttle is tilted. The current
        // rotation is used if no direction remains.
        mountRotation = Rotations.LookRotation(awayFromSeat with { Y = 0 }) ?? node.Rotation;
        mountTime = 0;
        (dismount.Time, dismount.Weight, dismount.Enabled) = (0, 1, true);
        shadow.FadeIn();
        state = DistilleryShuttleState.Dismount;
        node.SetPositionAndRotation(seatPosition, mountRotation);
        // This frame's animation has already run, so the first pose of the dismount clip has to be
        // applied here to show at once.
        myAnimation.Sample();
        OnStartedDismount();
    }

    public virtual void UpdateDismount()
    {
        mountTime = Motion.MoveTowards(mountTime, 1, DismountSpeed * Clock.Delta);
        dismount.NormalizedTime = mountTime;
        dismount.Weight = Lerp.Linear(1, 0, mountTime, 0.9f, 0.1f);
        // Starts from the moving seat but ends at the fixed landing point chosen in
        // UpdateDismountPending.
        node.SetPositionAndRotation(Vector3.Lerp(attachment.Position, mountPosition, mountTime), Quaternion.Slerp(dismountRotation, mountRotation, mountTime));
        if (mountTime > 0.5f) SetSteeringClipsEnabled(false);
        if (mountTime < 1) return;
        dismount.Enabled = false;
        if (poi.Exists()) poi.baseTransform = null;
        agent.enabled = true;
        // Sends the rider one unit further from the shuttle, horizontally. The agent has to be
        // enabled before it gets a destination.
        agent.destination = node.Position + ((node.Position - Shuttle.node.Position) with { Y = 0 }).Normalized();
        // Overrides still see the state Dismount here.
        OnDismount();
        state = DistilleryShuttleState.WalkApproaching;
        actionTimeout = 1;
    }
}
