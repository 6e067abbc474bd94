namespace Clv;

/// <summary>A volume that attracts a <see cref="CameraActor"/>: from when its target and follower colliders are both inside until the follower collider leaves.</summary>
public class CameraActorHint : VexelBehavior
{
    public CameraActor cameraActor;
    public bool haveTarget, haveFollower;

    protected override void PhysicsStep()
    {
        if (haveFollower && haveTarget) cameraActor.hint = this;
        else if (!haveFollower && cameraActor.hint == this) cameraActor.hint = null;
        haveTarget = haveFollower = false;
    }

    void OnTriggerStay(Collider other)
    {
        if (other == cameraActor.targetCollider) haveTarget = true;
        if (other == cameraActor.followerCollider) haveFollower = true;
    }
}
