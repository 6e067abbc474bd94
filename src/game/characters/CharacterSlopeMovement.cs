namespace Clv;

/// <summary>Measures the ground below a character: on slopes, the character leans and runs more slowly, and on tilted objects it stands at an angle.</summary>
public class CharacterSlopeMovement : VexelBehavior
{
    /// <summary>Layers on which slopes are measured: platforms and floors.</summary>
    const int GroundMask = 1 << PlatformGround.groundLayer | 1 << 19;

    /// <summary>Slopes below this angle are ignored, in degrees.</summary>
    public static float slopeAngleEpsilon = 1;

    /// <summary>Slope at which the character leans as far as possible, in degrees.</summary>
    public float maxAngle = 20;
    /// <summary>Fraction of the mobility that remains at <see cref="maxAngle"/>.</summary>
    public float pitchMobility = 0.5f;
    /// <summary>Size of the measured area, in metres: its width on colliders, its radius on the navigation mesh.</summary>
    public float sampleWidth = 1;
    /// <summary>While the character stands still, only this bone and those below it lean.</summary>
    public Node idleMixingTransform;
    /// <summary>A tilted object whose up direction is also the character's, if any.</summary>
    public Node upTransform;
    /// <summary>Samples the navigation mesh instead of colliders.</summary>
    public bool sampleNavMesh;
    /// <summary>Only measures the ground when the character has moved or turned while it is visible.</summary>
    public bool sparseUpdates;

    public bool suppress;
    public bool onSlope;
    public Vector3 surfaceUp, surfaceForward, surfaceRight;
    /// <summary>Slope in degrees, positive if the ground rises ahead or to the right. The last two are smoothed.</summary>
    public float surfacePitch, surfaceRoll, surfacePitchSmooth, surfaceRollSmooth;
    public float slopeBlend;
    public Quaternion rotation = Quaternion.Identity;
    public CharacterPlatformMovement platform;
    public ClipState idleLeft, idleRight, walkDown, walkUp, runDown, runUp;
    public CharacterAgent characterAgent;

    List<Renderer> renderers;
    Vector3 lastPosition;
    Quaternion lastRotation = Quaternion.Identity;

    public NavAgent agent => characterAgent.current;

    public void EnableSlope() => suppress = false;
    public void DisableSlope() => suppress = true;

    protected override void Create() => renderers = node.GetAllInChildren<Renderer>();

    protected override void Start()
    {
        characterAgent = CharacterAgent.GetOrCreate(node);
        platform = Get<CharacterPlatformMovement>();
        (surfaceUp, surfaceForward, surfaceRight) = (node.Up, node.Forward, node.Right);
        SetupAnimation();
    }

    protected override void OnEnabled()
    {
        if (platform != null) SetupAnimation();
    }

    public void SetupAnimation()
    {
        (idleLeft, idleRight) = (Find("IdleLeft", 11), Find("IdleRight", 11));
        (walkDown, walkUp) = (Find("WalkDown", 1), Find("WalkUp", 1));
        (runDown, runUp) = (Find("RunDown", 1), Find("RunUp", 1));
        if (!idleMixingTransform.Exists()) return;
        foreach (var lean in (ReadOnlySpan<ClipState>)[idleLeft, idleRight])
            if (lean?.Bones.Count == 0) lean.AddBone(idleMixingTransform);
    }

    ClipState Find(string ending, int layer)
    {
        var state = myAnimation.States.LastOrDefault(s => s.Name.EndsWith(ending));
        if (state == null)
        {
            Log.Warning($"{this}: no clip for slopes found, add one whose name ends in {ending}");
            return null;
        }
        (state.Enabled, state.Layer, state.Speed) = (false, layer, 0);
        return state;
    }

    protected override void LateUpdate()
    {
        if (NeedsSample())
        {
            if (sampleNavMesh) SampleSurfaceNavMesh();
            else SampleSurfacePhysics();
        }
        UpdateAnimation();
    }

    bool NeedsSample()
    {
        if (!sparseUpdates) return true;
        if (Vector3.DistanceSquared(lastPosition, node.Position) <= 0.001f && Rotations.Angle(lastRotation, node.Rotation) <= 0.001f) return false;
        (lastPosition, lastRotation) = (node.Position, node.Rotation);
        foreach (var renderer in renderers)
            if (renderer.IsVisible) return true;
        return false;
    }

    // ---- ground

    void SampleSurfaceNavMesh()
    {
        if (!agent.enabled || suppress) onSlope = false;
        else
        {
            var surface = NavMeshUtils.SurfaceAtPointFast(node.Capture(), sampleWidth, 2 * sampleWidth, Navigation.AllAreas);
            (surfaceForward, surfaceUp, surfaceRight) = (surface.forward, surface.up, surface.right);
            MeasureSlope();
            onSlope = Rotations.Angle(surfaceUp, node.Up) > slopeAngleEpsilon;
        }
        BlendSlope();
    }

    void SampleSurfacePhysics()
    {
        if (!suppress && agent.IsActiveAndEnabled) node.Rotation = CalculateRotation();
        Vector3 up = node.Up, position = node.Position;
        onSlope = agent.enabled && !suppress && RaycastDown(position, out var hit) && Rotations.Angle(up, hit.Normal) > slopeAngleEpsilon;
        BlendSlope();
        if (!onSlope) return;
        Vector3 forwardOffset = node.Forward * sampleWidth / 2, sideOffset = node.Right * sampleWidth / 2;
        Vector3 frontLeft = SampleCorner(forwardOffset - sideOffset), frontRight = SampleCorner(forwardOffset + sideOffset), backRight = SampleCorner(sideOffset - forwardOffset), backLeft = SampleCorner(-forwardOffset - sideOffset);
        surfaceUp = (GetNormal(frontLeft, frontRight, backRight) + GetNormal(backRight, backLeft, frontRight)) / 2;
        surfaceForward = (frontLeft - backRight + frontRight - backLeft).Normalized();
        surfaceRight = Vector3.Cross(surfaceUp, surfaceForward);
        MeasureSlope();

        bool RaycastDown(Vector3 point, out RayHit groundHit) => Physics.Raycast(point + up, -up, out groundHit, mask: GroundMask);
        Vector3 SampleCorner(Vector3 offset) => RaycastDown(position + offset, out var groundHit) ? (position + offset) with { Y = groundHit.Point.Y } : position + offset;
        static Vector3 GetNormal(Vector3 a, Vector3 b, Vector3 c) => Vector3.Cross(b - a, c - a).Normalized();
    }

    void MeasureSlope()
    {
        surfacePitch = GetSignedAngle(node.Forward, surfaceForward);
        surfaceRoll = GetSignedAngle(node.Right, surfaceRight);

        float GetSignedAngle(Vector3 level, Vector3 surfaceDirection) => Rotations.Angle(level, surfaceDirection) * (Vector3.Dot(node.Up, surfaceDirection) < 0 ? -1 : 1);
    }

    void BlendSlope() => slopeBlend = Motion.MoveTowards(slopeBlend, onSlope ? 1 : 0, 4 * Clock.Delta);

    /// <summary>Stores and returns the current rotation, tilted with <see cref="upTransform"/> if that is set.</summary>
    public Quaternion CalculateRotation()
    {
        rotation = node.Rotation;
        if (!upTransform.Exists()) return rotation;
        Vector3 up = upTransform.DirectionToLocal(Axis.Up), ahead = upTransform.DirectionToLocal(node.Forward);
        ahead -= up * (ahead.Y / up.Y);
        return rotation = Rotations.LookRotation(upTransform.DirectionToWorld(ahead), upTransform.Up) ?? rotation;
    }

    // ---- animation

    void UpdateAnimation()
    {
        surfacePitchSmooth = Motion.MoveTowards(surfacePitchSmooth, surfacePitch, 4 * maxAngle * Clock.Delta);
        surfaceRollSmooth = Motion.MoveTowards(surfaceRollSmooth, surfaceRoll, 4 * maxAngle * Clock.Delta);
        float pitchFraction = surfacePitchSmooth / maxAngle, rollFraction = surfaceRollSmooth / maxAngle, steepness = MathF.Abs(pitchFraction);
        platform.modulationGate = onSlope ? 1 - steepness : 1;
        platform.mobilityFactor = onSlope ? 1 + MathF.Min(steepness, 1) * (pitchMobility - 1) : 1;
        platform.animationSpeedFactor = onSlope ? 1 / MathF.Cos(surfacePitchSmooth * Rotations.ToRadians) : 1;
        if (platform.idleState == null) return;
        BlendSlopeClip(idleLeft, platform.idleState, -rollFraction);
        BlendSlopeClip(idleRight, platform.idleState, rollFraction);
        BlendSlopeClip(walkDown, platform.walkState, -pitchFraction);
        BlendSlopeClip(walkUp, platform.walkState, pitchFraction);
        BlendSlopeClip(runDown, platform.runState, -pitchFraction);
        BlendSlopeClip(runUp, platform.runState, pitchFraction);
    }

    /// <summary>Blends a clip over the one that it covers, and keeps both in step.</summary>
    void BlendSlopeClip(ClipState clip, ClipState baseClip, float weight)
    {
        if (clip == null) return;
        clip.NormalizedTime = baseClip.NormalizedTime;
        clip.Weight = slopeBlend * Math.Clamp(weight, 0, 1) * baseClip.Weight;
        clip.Enabled = clip.Weight > 0;
    }
}
