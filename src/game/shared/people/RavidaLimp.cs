namespace Clv;

/// <summary>Ravida's gait with his injured leg: a long step, a short step, and no running.</summary>
public class RavidaLimp : VexelBehavior
{
    /// <summary>Fraction of his speed that remains on the short step.</summary>
    public static float limpSpeedFactor = 0.5f;

    public bool debugLimp;
    public Renderer skinnedMeshRenderer;
    /// <summary>The mesh without his cap, which he loses in the mine, is only used while he limps. Unless the scene sets the mesh with the cap, it is his initial mesh.</summary>
    public Mesh meshWithoutHat, meshWithHat;
    /// <summary>Whether he has his cap back and wears it while limping.</summary>
    public bool hasCap;
    public bool limpEnabled;
    public CharacterManager manager;
    public float baseSpeed, baseAnimationSpeed;

    public ClipState idleState, walkState;
    float platformAutoRotateThreshold, platformMinSpeed, platformMaxSpeed, platformWalkAnimationSpeed;

    CharacterPlatformMovement Platform => manager.platform;

    protected override void Create()
    {
        manager = Get<CharacterManager>();
        skinnedMeshRenderer ??= node.GetInChildren<SkinnedMesh>();
        meshWithoutHat ??= Resources.Find<Mesh>("RavidaWithoutCap");
        meshWithHat ??= skinnedMeshRenderer?.mesh;
        idleState = PrepareClip("RavidaIdleLimp", "IdleLimp", 20);
        walkState = PrepareClip("RavidaWalkLimp", "WalkLimp", 11);
    }

    /// <summary>A scene can replace the default limp with a clip of its own.</summary>
    ClipState PrepareClip(string clip, string defaultClip, int layer)
    {
        var state = myAnimation[clip] ?? myAnimation.AddClip(Resources.Find<Clip>(defaultClip), clip);
        state.Layer = layer;
        state.Speed = 0;
        return state;
    }

    protected override void Start()
    {
        // The clip is made for 1.5 metres per second. At another ratio his feet would slip.
        platformWalkAnimationSpeed = baseAnimationSpeed = Platform.walkAnimationSpeed = 2 / 1.5f;
        platformMinSpeed = baseSpeed = Platform.minSpeed = 2;
        platformMaxSpeed = Platform.maxSpeed = 5;
        platformAutoRotateThreshold = Platform.autoRotateThreshold;
        if (GameStateManager.CheckCondition("ravida-limp") || debugLimp && DebugManager.Debug) EnableLimp();
        else DisableLimp();
        EventManager.AddEventListener("ravida-limp-on", EnableLimp);
        EventManager.AddEventListener("ravida-limp-off", DisableLimp);
    }

    public void EnableLimp()
    {
        manager.SetMobility(0);
        SetLimping(true);
        platformAutoRotateThreshold = Platform.autoRotateThreshold;
        platformMinSpeed = Platform.minSpeed;
        platformMaxSpeed = Platform.maxSpeed;
        platformWalkAnimationSpeed = Platform.walkAnimationSpeed;
        Platform.autoRotateThreshold = 0.5f;
        Platform.minSpeed = 2;
        Platform.maxSpeed = 5;
        Platform.walkAnimationSpeed = 1.8f;
        Get<CharacterFootsteps>()?.SetFootstepCollectionByName("limp");
    }

    public void DisableLimp()
    {
        SetLimping(false);
        Platform.autoRotateThreshold = platformAutoRotateThreshold;
        Platform.minSpeed = platformMinSpeed;
        Platform.maxSpeed = platformMaxSpeed;
        Platform.walkAnimationSpeed = platformWalkAnimationSpeed;
    }

    void SetLimping(bool limping)
    {
        limpEnabled = limping;
        idleState.Enabled = walkState.Enabled = limping;
        idleState.Weight = walkState.Weight = limping ? 1 : 0;
        UpdateMesh();
    }

    void UpdateMesh()
    {
        if (skinnedMeshRenderer.Exists()) skinnedMeshRenderer.mesh = limpEnabled && !hasCap ? meshWithoutHat : meshWithHat;
    }

    /// <summary>Gives him back his cap.</summary>
    public void PutOnCap()
    {
        hasCap = true;
        UpdateMesh();
    }

    protected override void LateUpdate()
    {
        if (!limpEnabled) return;
        float phase = Maths.Fraction(Platform.walkState.NormalizedTime);
        float slowdown = (Math.Clamp(2 * MathF.Sin(MathF.Tau * phase), -1, 1) + 1) / 2;
        Platform.minSpeed = baseSpeed + slowdown * (baseSpeed * limpSpeedFactor - baseSpeed);
        idleState.Weight = (1 - Math.Clamp(Platform.dampedSpeed / (limpSpeedFactor * baseSpeed), 0, 1)) * Platform.idleState.Weight;
        idleState.NormalizedTime = Platform.idleState.NormalizedTime;
        walkState.NormalizedTime = Platform.walkState.NormalizedTime;
        Platform.clampedSpeed = MathF.Max(Platform.clampedSpeed, 2);
    }
}
