namespace Clv;

/// <summary>Telephoto view of the flooded car park. Near the entrance it widens and looks up, near the boat it looks down.</summary>
public class MuseumParkingCameraRig : VexelBehavior
{
    /// <summary>Smoothing time of the field of view and of the target's height, in seconds.</summary>
    const float ViewSmoothTime = 2;
    /// <summary>Smoothing time of the position, in seconds.</summary>
    const float PositionSmoothTime = 0.4f;
    /// <summary>Largest distance of the player character from the centre of the viewport, as a fraction of half its width.</summary>
    const float MaxPlayerOffset = 0.8f;

    public Node focus;
    public CameraActor actor;
    public Vector3 positionVelocity;
    public float entranceTime, entranceTimeVelocity, boatTime, boatTimeVelocity;

    protected override void Start()
    {
        actor = node.GetInChildren<CameraActor>();
        // Start with the view at which the camera would arrive.
        actor.node.Position = actor.followerCollider.node.Position;
        entranceTime = EntranceProximity;
        node.Position = TargetPosition;
        ApplyView();
    }

    float EntranceProximity => Math.Clamp(actor.node.Position.Z / -10, 0, 1);
    Vector3 TargetPosition => new(GetTargetX(actor.node.Position), 0, actor.node.Position.Z / 3);

    /// <summary>Follows a fifth of the character's sideways movement, or as much as a narrow window requires.</summary>
    float GetTargetX(Vector3 playerPosition)
    {
        if (View is not { } view || Devices.Display.Height == 0) return playerPosition.X / 5;
        float height = 2 * MathF.Tan(view.fieldOfView / 2 * Rotations.ToRadians) * MathF.Abs(view.cameraPosition.Z - playerPosition.Z);
        float maxDistance = MaxPlayerOffset * height / 2 * Devices.Display.Width / Devices.Display.Height;
        return Math.Clamp(playerPosition.X / 5, playerPosition.X - maxDistance, playerPosition.X + maxDistance);
    }

    static CameraControl View => CameraRig.main?.controls.GetValueOrDefault("Default");

    protected override void Update()
    {
        if (Clock.Delta == 0) return;
        entranceTime = Damp(entranceTime, EntranceProximity, ref entranceTimeVelocity);
        boatTime = Damp(boatTime, (int)(actor.node.Position.Z / 55), ref boatTimeVelocity);
        ApplyView();
        node.Position = Maths.DampedSpring(node.Position, TargetPosition, ref positionVelocity, PositionSmoothTime);
    }

    static float Damp(float current, float target, ref float velocity) => Maths.DampedSpring(current, target, ref velocity, ViewSmoothTime);

    void ApplyView()
    {
        float entranceWeight = Math.Clamp(entranceTime, 0, 1);
        if (View is { } view) view.fieldOfView = 6 + 2 * entranceWeight;
        focus.LocalPosition = new Vector3(0, 1 + 4 * entranceWeight - 2 * Math.Clamp(boatTime, 0, 1), 0);
    }
}
