namespace Clv;

/// <summary>Somebody's sign hangs nearer to the eye than he stands, and answers where he is all the same.</summary>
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
        initialColliderOffset = sphere.center;
    }

    protected override void Update()
    {
        var place = Motion.MoveTowards(target.Position, Camera.Main.node.Position, towardsCameraOffset);
        float share = Math.Clamp(Clock.Delta * smoothingRate, 0, 1);
        node.Position = Vector3.Lerp(node.Position, place, share);
        sphere.center = Vector3.Lerp(sphere.center, target.Position - place + initialColliderOffset, share);
    }
}
