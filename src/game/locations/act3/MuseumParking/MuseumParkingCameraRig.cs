namespace Clv;

/// <summary>Telephoto view from the other side of the water. Near the entrance it widens and looks up, near the boat it looks down.</summary>
public class MuseumParkingCameraRig : VexelBehavior
{
    /// <summary>Seconds in which the field of view and the height of the target adapt, approximately.</summary>
    const float Patience = 2;
    /// <summary>Seconds in which the position adapts, approximately.</summary>
    const float Nimbleness = 0.4f;
    /// <summary>Largest distance of the player character from the centre of the viewport, as a fraction of half its width.</summary>
    const float Room = 0.8f;

    public Node focus;
    public CameraActor actor;
    public Vector3 positionVelocity;
    public float entranceTime, entranceTimeVelocity, boatTime, boatTimeVelocity;

    protected override void Start()
    {
        actor = node.GetInChildren<CameraActor>();
        // Start with the view at which the camera would arrive.
        actor.node.Position = actor.followerCollider.node.Position;
        entranceTime = Entrance;
        node.Position = Place;
        Frame();
    }

    float Entrance => Math.Clamp(actor.node.Position.Z / -10, 0, 1);
    Vector3 Place => new(Across(actor.node.Position), 0, actor.node.Position.Z / 3);

    /// <summary>Follows a fifth of the character's movement, or as much as a narrow window requires.</summary>
    float Across(Vector3 walker)
    {
        if (View is not { } view || Devices.Display.Height == 0) return walker.X / 5;
        float height = 2 * MathF.Tan(view.fieldOfView / 2 * Rotations.ToRadians) * MathF.Abs(view.cameraPosition.Z - walker.Z);
        float reach = Room * height / 2 * Devices.Display.Width / Devices.Display.Height;
        return Math.Clamp(walker.X / 5, walker.X - reach, walker.X + reach);
    }

    static CameraControl View => CameraRig.main?.controls.GetValueOrDefault("Default");

    protected override void Update()
    {
        if (Clock.Delta == 0) return;
        entranceTime = Ease(entranceTime, Entrance, ref entranceTimeVelocity);
        boatTime = Ease(boatTime, (int)(actor.node.Position.Z / 55), ref boatTimeVelocity);
        Frame();
        node.Position = Maths.DampedSpring(node.Position, Place, ref positionVelocity, Nimbleness);
    }

    static float Ease(float now, float goal, ref float velocity) => Maths.DampedSpring(now, goal, ref velocity, Patience);

    void Frame()
    {
        float entrance = Math.Clamp(entranceTime, 0, 1);
        if (View is { } view) view.fieldOfView = 6 + 2 * entrance;
        focus.LocalPosition = new Vector3(0, 1 + 4 * entrance - 2 * Math.Clamp(boatTime, 0, 1), 0);
    }
}
