namespace Clv;

/// <summary>A long lens on the other side of the water. Before the entrance it opens a little and looks up, by the boat it looks down.</summary>
public class MuseumParkingCameraRig : VexelBehavior
{
    const float Patience = 2, Nimbleness = 0.4f;

    public Node focus;
    public CameraActor actor;
    public Vector3 positionVelocity;
    public float entranceTime, entranceTimeVelocity, boatTime, boatTimeVelocity;

    protected override void Start()
    {
        actor = node.GetBelow<CameraActor>();
        // A scene begins with the picture that it would come to.
        actor.node.Position = actor.followerCollider.node.Position;
        entranceTime = Entrance;
        node.Position = Place;
        Frame();
    }

    float Entrance => Math.Clamp(actor.node.Position.Z / -10, 0, 1);
    Vector3 Place => new(actor.node.Position.X / 5, 0, actor.node.Position.Z / 3);

    protected override void Update()
    {
        if (Clock.Delta == 0) return;
        entranceTime = Ease(entranceTime, Entrance, ref entranceTimeVelocity);
        boatTime = Ease(boatTime, (int)(actor.node.Position.Z / 55), ref boatTimeVelocity);
        Frame();
        node.Position = Maths.DampedSpring(node.Position, Place, ref positionVelocity, Nimbleness, float.PositiveInfinity, Clock.Delta);
    }

    static float Ease(float now, float goal, ref float velocity) => Maths.DampedSpring(now, goal, ref velocity, Patience, float.PositiveInfinity, Clock.Delta);

    void Frame()
    {
        float entrance = Math.Clamp(entranceTime, 0, 1);
        if (CameraRig.main?.controls.GetValueOrDefault("Default") is { } view) view.fieldOfView = 6 + 2 * entrance;
        focus.LocalPosition = new Vector3(0, 1 + 4 * entrance - 2 * Math.Clamp(boatTime, 0, 1), 0);
    }
}
