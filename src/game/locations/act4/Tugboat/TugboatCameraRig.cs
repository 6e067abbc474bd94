namespace Clv;

/// <summary>Moves the camera along the deck with the player character, round bow and stern, always looking at the boat.</summary>
public partial class TugboatCameraRig : VexelBehavior
{
    /// <summary>Acceleration and top speed of <see cref="playerDamped"/>, in metres per second squared and per second.</summary>
    const float Acceleration = 2, TopSpeed = 2;
    /// <summary>Smoothing time of the camera's rotation in seconds, and its top speed in degrees per second.</summary>
    const float TurnSmoothTime = 0.5f, TurnSpeed = 30;
    const float ZoomAcceleration = 0.1f;
    /// <summary>Multiplies the speed at which the camera leaves the recording view.</summary>
    const float RecordExitFactor = 3;

    [Singleton] public static TugboatCameraRig main;

    /// <summary>The character that the camera follows.</summary>
    public Node player;
    /// <summary>Has the same transform as <see cref="playerClamped"/>.</summary>
    public Node characterAutoRotate;
    /// <summary>The player character's position on the deck line; a point that follows it along the line; the parent of the camera; and a copy of that parent, whose collider makes actors offer their actions.</summary>
    public Node playerClamped, playerDamped, playerFinal, playerPseudo;
    public Node recordOverlay;
    /// <summary>Length of the curves at bow and stern, in metres along the boat. At most <see cref="hullExtentZ"/>.</summary>
    public float turnRadius = 1;
    public float hullExtentX = 1, hullExtentZ = 1;
    /// <summary>In degrees: inside the cabin, and on deck.</summary>
    public float minFov = 20, maxFov = 30;
    /// <summary>Additional pitch of the camera inside the cabin, in degrees. Positive looks down.</summary>
    public float fovTilt;
    public float distance = 20;
    public float zoomSmoothing = 1, zoomMaxSpeed = 10, offsetSmoothing = 1, offsetMaxSpeed = 10;
    public float recordZoom, recordSmoothing = 0.2f, recordMaxSpeed = 0.4f;
    public Vector2 recordOffset;

    /// <summary>The side of the deck line to which <see cref="playerClamped"/> is limited, and the side that the camera sees: -1 port, 1 starboard. 0 is either side.</summary>
    public int side, sideExterior;
    public Vector2 offset, offsetTarget, offsetVelocity;
    public float record, recordTarget, recordVelocity;
    public float zoom, zoomTarget, zoomVelocity, zoomOverlay, zoomOverlayTarget, zoomOverlayVelocity;
    public float cameraSpeedFactor = 1;
    public Vector3 playerVelocity;
    public float rotationVelocity;
    Renderer overlay;

    protected override void Create()
    {
        overlay = recordOverlay.Get<Renderer>();
    }

    protected override void Start()
    {
        EventManager.AddEventListener("used-deck-door", OnSetSide);
        EventManager.AddEventListener("tugboat-side-changed", OnSetSide);
        EventManager.AddEventListener("tugboat-enter", OnTugboatEnter);
        EventManager.AddEventListener("tugboat-exit", OnTugboatExit);
        EventManager.AddEventListener("start-recording", StartRecording);
        EventManager.AddEventListener("stop-recording", StopRecording);
        Snap();
    }

    // ---- script methods

    public void SetZoom(string value) => SetZoom(Maths.ToFloat(value));
    public void SetZoom(float value) => zoomOverlayTarget = value;
    public void SetOffset(string value) => SetOffset(ParseVector2(value));
    public void SetOffset(Vector2 value) => offsetTarget = value;
    public void SetOffsetX(string value) => offsetTarget.X = Maths.ToFloat(value);
    public void SetOffsetY(string value) => offsetTarget.Y = Maths.ToFloat(value);
    public void SetRecordingOffset(string value) => SetRecordingOffset(ParseVector2(value));
    public void SetRecordingOffset(Vector2 value) => recordOffset = value;
    public void SetRecordingOffsetX(string value) => recordOffset.X = Maths.ToFloat(value);
    public void SetRecordingOffsetY(string value) => recordOffset.Y = Maths.ToFloat(value);
    public void SetSpeedFactor(string value) => cameraSpeedFactor = Maths.ToFloat(value);
    public void StartRecording() => recordTarget = 1;
    public void StopRecording() => recordTarget = 0;
    public void OnTugboatEnter() => zoomTarget = 1;
    public void OnTugboatExit() => zoomTarget = 0;
    public void SetPlayer(string name) => player = Stage.Find("/" + name) ?? player;

    public void OnSetSide() => side = GameStateManager.GetGameVar("temp:tugboat-side").ToString() switch
    {
        "any" => 0,
        "port" => -1,
        "starboard" => 1,
        _ => side,
    };

    static Vector2 ParseVector2(string value)
    {
        string[] parts = value.Split(',');
        return new Vector2(Maths.ToFloat(parts[0]), Maths.ToFloat(parts[1]));
    }

    // ---- update

    /// <summary>Moves the camera to its final position at once. Only the recording view still fades.</summary>
    public void Snap()
    {
        OnSetSide();
        Clamp(player, playerClamped);
        foreach (var follower in (ReadOnlySpan<Node>)[playerDamped, playerFinal, playerPseudo]) CopyLocalTransform(playerClamped, follower);
        zoom = zoomTarget = GameStateManager.CheckCondition("temp:tugboat-inside") ? 1 : 0;
        zoomOverlay = zoomOverlayTarget;
        offset = offsetTarget;
        zoomVelocity = zoomOverlayVelocity = rotationVelocity = 0;
        playerVelocity = default;
        offsetVelocity = default;
    }

    static void CopyLocalTransform(Node from, Node to)
    {
        to.LocalPosition = from.LocalPosition;
        to.LocalRotation = from.LocalRotation;
    }

    protected override void Update()
    {
        UpdateFollowers();
        CopyLocalTransform(playerClamped, characterAutoRotate);
        CopyLocalTransform(playerFinal, playerPseudo);
        UpdateCamera();
    }

    void UpdateFollowers()
    {
        Clamp(player, playerClamped);
        var previousVelocity = playerVelocity;
        Maths.AccelerateTowards(playerDamped.LocalPosition, playerClamped.LocalPosition, ref playerVelocity, Acceleration, TopSpeed);
        Clamp(playerDamped);
        if (Vector3.Distance(playerDamped.LocalPosition, playerClamped.LocalPosition) > turnRadius * 0.5f) MoveAroundDeck(previousVelocity);
        playerDamped.LocalPosition += playerVelocity * Clock.Delta;

        Vector3 damped = playerDamped.LocalEuler, final = playerFinal.LocalEuler;
        float yaw = final.Y + Maths.DeflectionAngle(damped.Y - final.Y);
        final.Y = Maths.DampedSpring(final.Y, yaw, ref rotationVelocity, TurnSmoothTime, TurnSpeed, Clock.Delta);
        playerFinal.LocalEuler = damped with { Y = final.Y };
        playerFinal.LocalPosition = playerDamped.LocalPosition with { X = hullExtentX * Vector3.Dot(playerFinal.Forward, Axis.Right) };
    }

    /// <summary>Moves the camera point along the deck while the player character is far away; the direct way would lead through the deckhouse.</summary>
    void MoveAroundDeck(Vector3 previousVelocity)
    {
        var deckDirection = playerDamped.Right;
        Vector3 damped = playerDamped.LocalPosition, target = playerClamped.LocalPosition;
        if (Maths.Sign(damped.X) != Maths.Sign(target.X))
        {
            // Towards a character on the other side the point would get stuck behind the deckhouse, so it goes round the nearer end.
            float direction = -Maths.Sign(damped.X) * Maths.Sign(damped.Z + target.Z);
            playerVelocity = deckDirection * Motion.MoveTowards(Vector3.Dot(deckDirection, previousVelocity), direction * TopSpeed, TopSpeed * Clock.Delta) + Axis.Up * playerVelocity.Y;
            return;
        }
        float speed = Motion.MoveTowards(playerVelocity.Length(), TopSpeed, TopSpeed * Clock.Delta);
        playerVelocity = deckDirection * (speed * Maths.Sign(Vector3.Dot(deckDirection, playerVelocity))) + Axis.Up * playerVelocity.Y;
    }

    void UpdateCamera()
    {
        var camera = Camera.Main;
        zoom = Maths.AccelerateTowards(zoom, zoomTarget, ref zoomVelocity, ZoomAcceleration);
        zoomOverlay = Maths.AccelerateTowards(zoomOverlay, zoomOverlayTarget, ref zoomOverlayVelocity, zoomSmoothing * cameraSpeedFactor, zoomMaxSpeed * cameraSpeedFactor);
        float offsetAcceleration = offsetSmoothing * cameraSpeedFactor, offsetSpeed = offsetMaxSpeed * cameraSpeedFactor;
        offset.X = Maths.AccelerateTowards(offset.X, offsetTarget.X, ref offsetVelocity.X, offsetAcceleration, offsetSpeed);
        offset.Y = Maths.AccelerateTowards(offset.Y, offsetTarget.Y, ref offsetVelocity.Y, offsetAcceleration, offsetSpeed);
        float recordSpeedFactor = recordTarget == 0 ? RecordExitFactor : 1;
        record = Maths.AccelerateTowards(record, recordTarget, ref recordVelocity, recordSmoothing * recordSpeedFactor, recordMaxSpeed * recordSpeedFactor);

        float insideWeight = Math.Clamp(zoom, 0, 1), recordWeight = Math.Clamp(record, 0, 1);
        camera.fieldOfView = maxFov + insideWeight * (minFov - maxFov) + zoomOverlay + recordZoom * recordWeight;
        camera.node.LocalEuler = new Vector3(fovTilt * insideWeight - offset.Y - recordOffset.Y * recordWeight, offset.X + 180 + recordOffset.X * recordWeight, 0);
        camera.node.LocalPosition = camera.node.LocalPosition with { Z = distance };
        SetSideExterior(camera.node.Position.X < 0 ? -1 : 1);

        overlay.enabled = record > 0;
        overlay.material.Set("_Alpha", record);
        recordOverlay.LocalScale = new Vector3(3 - insideWeight - recordWeight);
        AlignOverlay(recordOverlay, camera);
    }

    /// <summary>Moves the recording overlay with the image, which a conversation shifts within the camera's frustum.</summary>
    static void AlignOverlay(Node overlay, Camera camera)
    {
        if (!Viewbox.main.Exists()) return;
        float depth = overlay.LocalPosition.Z;
        overlay.LocalPosition = new Vector3(Viewbox.main.offset * depth * MathF.Tan(camera.fieldOfView / 2 * Rotations.ToRadians), depth);
    }

    void SetSideExterior(int visibleSide)
    {
        if (visibleSide == sideExterior) return;
        sideExterior = visibleSide;
        GameStateManager.SetGameVar("temp:tugboat-side-exterior", visibleSide < 0 ? "port" : "starboard", true);
    }
}
