namespace Clv;

/// <summary>The light on the surface, in the church and underground, and the darkness that increases during the tour.</summary>
public partial class DistilleryStaging : VexelBehavior
{
    /// <summary>Below this height, in metres, Raverav is underground.</summary>
    const float SurfaceHeight = 40;
    const float TintAbove = 0.9f;
    const string Saved = "distillery-darkness";

    [Singleton] public static DistilleryStaging main;

    public CharacterManager raverav, ravida, vidizazov;
    public Light mainLight, churchLight, reflectionLight, specularLight;
    /// <summary>The church as it is seen from outside, and the haze that covers it while the player is inside or underground.</summary>
    public Node outsideHaze, outsideChurch, outsideChurchPew, outsideChurchLines;
    /// <summary>An additional light for Ravida's skeleton.</summary>
    public Node ravidaSkeletonLight;
    public Node insidePew, insidePewShadow;
    /// <summary>Visible only while the pew is moving, and only while it is at the top.</summary>
    public Node ceilingKnockout, churchShadowFill;
    public Node[] reflections = [];
    public Colour darkColor = Colour.White;
    public Node[] tintCameras = [], tintObjects = [];
    public MeshTrail[] ravidaMeshTrails = [];
    public float mainLightBloomFactor = 1;
    public Node mainLightBloomOrigin;
    public float mainLightBloomMinDistance, mainLightBloomMaxDistance = 1;
    public float mainLightBloomMinSpeedFactor = 1, mainLightBloomMaxSpeedFactor = 1;

    public bool playerUnderground;
    public float darkness, darknessTarget;
    public bool havePlayerInChurch, havePlayerOutside;
    public float outsideIntensity, outsideIntensityTarget, outsideIntensityVelocity;
    public float churchLightIntensity, mainLightIntensity;
    public float mainLightBloom, mainLightBloomDamped, mainLightBloomVelocity;
    public PlayingAudioEventClip insideSound, peripherySound;
    Renderer[] haze, church, pewAbove, knockout, fill, gleams;

    protected override void Create()
    {
        haze = Parts(outsideHaze);
        pewAbove = Parts(outsideChurchPew);
        church = [.. Parts(outsideChurch), .. pewAbove, .. Parts(outsideChurchLines)];
        knockout = Parts(ceilingKnockout);
        fill = Parts(churchShadowFill);
        gleams = Parts(reflections);
    }

    static Renderer[] Parts(params Node[] things) => [.. things.Where(t => t.Exists()).SelectMany(t => t.GetAllInChildren<Renderer>())];

    protected override void Start()
    {
        mainLightIntensity = mainLight.intensity;
        churchLightIntensity = churchLight.intensity;
        playerUnderground = IsUnderground;
        if (playerUnderground) SetUndergroundState();
        else SetOutsideState();
        EventManager.AddEventListener("pew-reached-bottom", LoadSounds);
        EventManager.AddEventListener("set-underground-state", LoadSounds);
        EventManager.AddEventListener("total-darkness", () => IncreaseDarknessTo(1));
        EventManager.AddEventListener("ensure-darken-lights", EnsureDarkness);
        darkness = darknessTarget = GameStateManager.GetGameVar(Saved).ToInteger() / 100f;
    }

    bool IsUnderground => raverav.node.Position.Y < SurfaceHeight && !havePlayerOutside;

    public void LoadSounds()
    {
        insideSound = AudioEventManager.main.GetClip("inside");
        peripherySound = AudioEventManager.main.GetClip("periphery");
    }

    // ---- darkness

    public void IncreaseDarknessTo(float v) => Darken(MathF.Max(darknessTarget, v));
    public void IncrementDarkness(float v) => Darken(Math.Clamp(darknessTarget + v, 0, 1));

    public void EnsureDarkness()
    {
        if (darknessTarget < 0.75f) IncreaseDarknessTo(0.75f);
    }

    void Darken(float target)
    {
        darknessTarget = target;
        // Repeated steps of 0.1 add up to slightly less than the exact sum, and the conversion would cut off one percent.
        GameStateManager.SetGameVar(Saved, ((int)(target * 100 + 0.001f)).ToString());
    }

    // ---- levels

    public void SetUndergroundState() => SetLook(true, "disable-surface-sounds", "enable-underground-sounds");
    public void SetOutsideState() => SetLook(false, "disable-underground-sounds", "enable-surface-sounds");

    void SetLook(bool below, string silence, string sound)
    {
        SetMaterial(Parts(tintObjects), "_TintBlend", below ? 0 : TintAbove);
        foreach (var camera in tintCameras) camera.Active = !below;
        Show(pewAbove, !below);
        foreach (var trail in ravidaMeshTrails) trail.enabled = below;
        foreach (var thing in (Node[])[insidePew, insidePewShadow])
            if (thing.Exists()) thing.Active = below;
        StartCoroutine(TimeUtils.DelayOneFrame(() =>
        {
            EventManager.TriggerEvent(silence);
            EventManager.TriggerEvent(sound);
        }));
    }

    static void Show(Renderer[] parts, bool shown)
    {
        foreach (var part in parts) part.enabled = shown;
    }

    static void SetMaterial(Renderer[] parts, string property, float value)
    {
        foreach (var part in parts)
            foreach (var material in part.Materials) material.Set(property, value);
    }
}
