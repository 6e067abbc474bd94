namespace Clv;

/// <summary>Keeps the tab of an actor closer to the camera than its target, but leaves the actor's collider at the target.</summary>
public class HotmkInternActorFollower : VexelBehavior
{
    public Node target;
    public float smoothingRate = 4;
    public float towardsCameraOffset = 8;
    SphereCollider sphere;
    Vector3 initialColliderOffset;

    protected override void Start()
    {
        sphere = Get<SphereCollider>();
        initialColliderOffset = sphere.centre;
    }

    protected override void Update()
    {
        var tabPosition = Motion.MoveTowards(target.Position, Camera.Main.node.Position, towardsCameraOffset);
        float blend = Math.Clamp(Clock.Delta * smoothingRate, 0, 1);
        node.Position = Vector3.Lerp(node.Position, tabPosition, blend);
        sphere.centre = Vector3.Lerp(sphere.centre, target.Position - tabPosition + initialColliderOffset, blend);
    }
}
