namespace Clv;

/// <summary>Moves in from a distance at the start, rises with the player character on the stairs, and sinks again at the end.</summary>
public class RestaurantCamera : VexelBehavior
{
    public enum Mode { Fixed, Player, Ending }

    /// <summary>Height of this node while the player character is at the foot of the stairs.</summary>
    const float MinAltitude = 1;
    /// <summary>Height of this node while the player character is at the top.</summary>
    const float MaxAltitude = 10;
    /// <summary>From this height on, the player character has reached the top.</summary>
    const float TopFloorHeight = 9.5f;
    /// <summary>Below this height of the player character, the camera does not rise.</summary>
    const float FirstStepHeight = 2;

    [Singleton] public static RestaurantCamera main;

    public Mode mode;
    public float acceleration = 2, maxSpeed = 3;
    /// <summary>Distance to the house, and the offset at the start. Depth is measured towards the house, so a negative offset is further away.</summary>
    public float baseDepth = 30, initialDepth = -30;
    public float basePitch, initialPitch;
    public float horizontalPan, topHorizontalOffset;
    public Node topOfSteps;
    /// <summary>Length of the whole climb in metres, and a length that is added to each measured path.</summary>
    public float staircaseLength = 20, staircaseLead;
    /// <summary>Positions are clamped to its bounds before a path is measured.</summary>
    public Collider pathReference;
    public float waterScaleFactor = 30;

    public RestaurantCameraHint hint;
    public float altitude, offset, depth, pitch;
    public float altitudeTarget, offsetTarget, depthTarget, pitchTarget;
    public float altitudeOffset, offsetOffset, depthOffset, pitchOffset;
    public float altitudeVelocity, offsetVelocity, depthVelocity, pitchVelocity;
    public Camera mainCamera;
    readonly NavPath path = new();

    protected override void Create()
    {
        altitude = node.Position.Y;
        mainCamera = node.GetInChildren<Camera>();
        if (mode == Mode.Fixed) Restart();
    }

    // ---- script methods

    public void Restart() => (mode, depth, pitch) = (Mode.Fixed, initialDepth, initialPitch);
    public void TriggerEnding() => mode = Mode.Ending;
    public void SetAltitudeOffset(string value) => SetAltitudeOffset(Maths.ToFloat(value));
    public void SetAltitudeOffset(float value) => altitudeOffset = value;
    public void SetHorizontalOffset(string value) => SetHorizontalOffset(Maths.ToFloat(value));
    public void SetHorizontalOffset(float value) => offsetOffset = value;
    public void SetDepthOffset(string value) => SetDepthOffset(Maths.ToFloat(value));
    public void SetDepthOffset(float value) => depthOffset = value;
    public void SetPitchOffset(string value) => SetPitchOffset(Maths.ToFloat(value));
    public void SetPitchOffset(float value) => pitchOffset = value;

    // ---- altitude

    public float GetPlayerAltitude() => MinAltitude + (MaxAltitude - MinAltitude) * Math.Clamp(GetClimbedFraction(Marker.main.followerPosition), 0, 1);

    float GetClimbedFraction(Vector3 playerPosition) => 1 - Math.Clamp(GetRemainingClimb(playerPosition) / staircaseLength, 0, 1);

    float GetRemainingClimb(Vector3 playerPosition)
    {
        float floorHeight = MathF.Floor(playerPosition.Y + 0.01f);
        if (float.IsInfinity(floorHeight) || floorHeight < FirstStepHeight) return staircaseLength;
        if (playerPosition.Y >= TopFloorHeight) return 0;
        var bounds = pathReference.Bounds;
        if (!Navigation.FindPath(Vector3.Clamp(playerPosition, bounds.Min, bounds.Max), topOfSteps.Position, path) || !path.IsComplete) return 0;
        return Math.Clamp(staircaseLead + path.Length, 0, staircaseLength);
    }

    // ---- update

    protected override void LateUpdate()
    {
        UpdateTargets();
        float pitchFactor = mode == Mode.Fixed ? 1 : 0.5f;
        offset = Ease(offset, offsetTarget + offsetOffset, ref offsetVelocity, acceleration, 2 * maxSpeed);
        depth = Ease(depth, depthTarget + depthOffset, ref depthVelocity, acceleration, maxSpeed);
        altitude = Ease(altitude, altitudeTarget + altitudeOffset, ref altitudeVelocity, acceleration, 0.5f * maxSpeed);
        pitch = Ease(pitch, pitchTarget + pitchOffset, ref pitchVelocity, pitchFactor * acceleration, pitchFactor * maxSpeed);
        if (mode == Mode.Fixed && depthVelocity == 0) mode = Mode.Player;
        ApplyTransform();
    }

    static float Ease(float current, float target, ref float velocity, float acceleration, float maxSpeed) =>
        Maths.AccelerateTowards(current, target, ref velocity, acceleration, maxSpeed);

    void UpdateTargets()
    {
        depthTarget = 0;
        pitchTarget = mode == Mode.Fixed ? depth / initialDepth * initialPitch : 0;
        altitudeTarget = mode == Mode.Ending ? MinAltitude : GetPlayerAltitude();
        if (mode != Mode.Player) offsetTarget = 0;
        else if (altitudeVelocity == 0) UpdatePan();
    }

    /// <summary>Pans to the side on which the player character has stopped, if there is a <see cref="hint"/>.</summary>
    void UpdatePan()
    {
        if (!hint.Exists()) offsetTarget = 0;
        else if (Marker.main.remainingDistance == 0) offsetTarget = Marker.main.followerPosition.X < 0 ? -horizontalPan : horizontalPan;
    }

    void ApplyTransform()
    {
        node.Position = new Vector3(Math.Clamp(altitude / MaxAltitude, 0, 1) * topHorizontalOffset, altitude, 0);
        mainCamera.node.LocalPosition = new Vector3(offset, 1, baseDepth - depth);
        mainCamera.node.LocalEuler = new Vector3(basePitch + pitch, 180, 0);
        Material.Global.Set("_RestaurantWaterScale", MathF.Abs(depth) / waterScaleFactor + 1);
    }

    protected override void OnDestroyed() => Material.Global.Remove("_RestaurantWaterScale");
}
