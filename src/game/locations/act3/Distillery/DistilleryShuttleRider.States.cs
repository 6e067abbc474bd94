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

    bool HasWaited()
    {
        actionTimeout = Motion.MoveTowards(actionTimeout, 0, Clock.Delta);
        return actionTimeout == 0;
    }

    public virtual void UpdateWalkApproaching()
    {
        if (!HasWaited()) return;
        state = DistilleryShuttleState.Walk;
        Cart.totalPassengers = Math.Max(Cart.totalPassengers - 1, 0);
        if (EverybodyWalks) EventManager.TriggerEvent("shuttle-passengers-dismounted");
    }

    // ---- getting on

    public virtual void UpdateMountPending()
    {
        if (!HasWaited()) return;
        state = DistilleryShuttleState.MountApproaching;
        StartCoroutine(Approach());
    }

    IEnumerator<Wait> Approach()
    {
        yield return StartCoroutine(manager.MoveToAndWait(attachment, 2));
        // Another script may have sent the character elsewhere.
        if (state != DistilleryShuttleState.MountApproaching || Vector3.Distance(node.Position, attachment.Position) > ArmsLength) yield break;
        agent.enabled = false;
        if (poi.Exists()) poi.baseTransform = Cart.node;
        shadow.FadeOut();
        state = DistilleryShuttleState.Mount;
        mount.enabled = true;
        mountTime = mount.weight = 0;
        (mountPosition, mountRotation) = (node.Position, node.Rotation);
        OnStartedMount();
    }

    public virtual void UpdateMount()
    {
        mountTime = Motion.MoveTowards(mountTime, 1, MountSpeed * Clock.Delta);
        float share = Lerp.EaseIn(0, 1, mountTime);
        mount.normalizedTime = share;
        mount.weight = Lerp.Linear(0, 1, share, 0, 0.1f) * Lerp.Linear(1, 0, share, 0.9f, 0.1f);
        node.SetPositionAndRotation(Vector3.Lerp(mountPosition, attachment.Position, mountTime), Quaternion.Slerp(mountRotation, attachment.Rotation, mountTime));
        if (mountTime > 0.5f) ShowSteering(true);
        if (mountTime < 1) return;
        mount.enabled = false;
        TakeSeat();
    }

    /// <summary>Leans the rider backwards and forwards with the shuttle's speed, and to the outside of bends.</summary>
    public virtual void UpdateRiding()
    {
        node.SetPositionAndRotation(attachment.Position, attachment.Rotation);
        float pitch = Math.Clamp(Cart.bodyPitch + 0.5f * Cart.suspensionPitch, -1, 1), back = 0.5f * pitch + 0.5f;
        float roll = Math.Clamp(2 * Cart.bodyRoll + 0.5f * Cart.suspensionRoll, -1, 1), right = 0.5f * roll + 0.5f;
        float along = 0.5f * (MathF.Abs(pitch) - MathF.Abs(roll)) + 0.5f;
        steerForward.weight = (1 - back) * along;
        steerBackward.weight = back * along;
        steerLeft.weight = (1 - right) * (1 - along);
        steerRight.weight = right * (1 - along);
        foreach (var clip in Steering) clip.normalizedTime = Cart.wheelRotation / 360;
    }

    // ---- getting off

    public virtual void UpdateDismountPending()
    {
        if (!HasWaited()) return;
        var seat = attachment.Position;
        mountPosition = Navigation.FindNearest(seat, out var ground, GroundReach) ? ground.Point : seat;
        var away = -attachment.Forward;
        dismountRotation = Rotations.LookRotation(away, node.Up) ?? node.Rotation;
        mountRotation = Rotations.LookRotation(away with { Y = 0 }) ?? node.Rotation;
        mountTime = 0;
        (dismount.time, dismount.weight, dismount.enabled) = (0, 1, true);
        shadow.FadeIn();
        state = DistilleryShuttleState.Dismount;
        node.SetPositionAndRotation(seat, mountRotation);
        myAnimation.Sample();
        OnStartedDismount();
    }

    public virtual void UpdateDismount()
    {
        mountTime = Motion.MoveTowards(mountTime, 1, DismountSpeed * Clock.Delta);
        dismount.normalizedTime = mountTime;
        dismount.weight = Lerp.Linear(1, 0, mountTime, 0.9f, 0.1f);
        node.SetPositionAndRotation(Vector3.Lerp(attachment.Position, mountPosition, mountTime), Quaternion.Slerp(dismountRotation, mountRotation, mountTime));
        if (mountTime > 0.5f) ShowSteering(false);
        if (mountTime < 1) return;
        dismount.enabled = false;
        if (poi.Exists()) poi.baseTransform = null;
        agent.enabled = true;
        agent.destination = node.Position + ((node.Position - Cart.node.Position) with { Y = 0 }).Normalized();
        OnDismount();
        state = DistilleryShuttleState.WalkApproaching;
        actionTimeout = 1;
    }
}
