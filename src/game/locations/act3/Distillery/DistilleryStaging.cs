/*
 * Holds the state of the scene's lighting and switches it between the surface and the underground.
 * Create collects the renderers, and Start remembers the configured light intensities, applies the
 * level that fits the player's height, and restores the saved darkness. Afterwards other code and
 * events merely move darknessTarget, which is stored as a game variable, while the update in the
 * other half of the class lets darkness follow it and notices when the level changes.
 */
namespace Clv;

/// <summary>The light on the surface, in the church and underground, and the darkness that increases during the tour.</summary>
public partial class DistilleryStaging : VexelBehavior
{
    /// <summary>Below this height, in metres, Raverav is underground.</summary>
    const float SurfaceHeight = 40;
    const float SurfaceTint = 0.9f;
    const string DarknessVariable = "distillery-darkness";

    [Singleton] public static DistilleryStaging main;

    public CharacterManager raverav, ravida, vidizazov;
    public Light mainLight, churchLight, reflectionLight, specularLight;
    /// <summary>The haze that appears while the player character is in the church or underground, and the parts of the church that are brighter then. Underground, the pew among them is hidden.</summary>
    public Node outsideHaze, outsideChurch, outsideChurchPew, outsideChurchLines;
    public Node ravidaSkeletonLight;
    public Node insidePew, insidePewShadow;
    /// <summary>The first is visible only while the pew is between its ends, the second only while it is at the top.</summary>
    public Node ceilingKnockout, churchShadowFill;
    public Node[] reflections = [];
    public Colour darkColor = Colour.White;
    public Node[] tintCameras = [], tintObjects = [];
    public MeshTrail[] ravidaMeshTrails = [];
    public float mainLightBloomFactor = 1;
    public Node mainLightBloomOrigin;
    /// <summary>
    /// The two distances must differ, because the bloom is divided by their difference.
    /// </summary>
    public float mainLightBloomMinDistance, mainLightBloomMaxDistance = 1;
    public float mainLightBloomMinSpeedFactor = 1, mainLightBloomMaxSpeedFactor = 1;

    /// <summary>
    /// The level that was applied last. Update compares it with IsUnderground to detect a crossing.
    /// </summary>
    public bool playerUnderground;
    /// <summary>
    /// Both range from 0 to 1. The target is what gets saved, and darkness approaches it gradually.
    /// </summary>
    public float darkness, darknessTarget;
    public bool havePlayerInChurch, havePlayerOutside;
    public float outsideIntensity, outsideIntensityTarget, outsideIntensityVelocity;
    /// <summary>
    /// The intensities that the lights had at the start. The lights themselves are overwritten in
    /// each frame, so these serve as the reference.
    /// </summary>
    public float churchLightIntensity, mainLightIntensity;
    public float mainLightBloom, mainLightBloomDamped, mainLightBloomVelocity;
    public PlayingAudioEventClip insideSound, peripherySound;
    Renderer[] hazeRenderers, churchRenderers, surfacePewRenderers, ceilingKnockoutRenderers, shadowFillRenderers, reflectionRenderers;

    protected override void Create()
    {
        hazeRenderers = GetRenderers(outsideHaze);
        surfacePewRenderers = GetRenderers(outsideChurchPew);
        // The pew is in this list for its brightness, and in a list of its own because SetLevel
        // hides it underground.
        churchRenderers = [.. GetRenderers(outsideChurch), .. surfacePewRenderers, .. GetRenderers(outsideChurchLines)];
        ceilingKnockoutRenderers = GetRenderers(ceilingKnockout);
        shadowFillRenderers = GetRenderers(churchShadowFill);
        reflectionRenderers = GetRenderers(reflections);
    }

    /// <summary>
    /// Nodes that are not assigned are skipped, so an optional node yields an empty array and the
    /// loops over it do nothing.
    /// </summary>
    static Renderer[] GetRenderers(params Node[] nodes) => [.. nodes.Where(t => t.Exists()).SelectMany(t => t.GetAllInChildren<Renderer>())];

    protected override void Start()
    {
        // Has to be read before the first Update, which overwrites both intensities.
        mainLightIntensity = mainLight.intensity;
        churchLightIntensity = churchLight.intensity;
        // Set here together with the matching state, so that the first Update sees no change and
        // does not trigger the level events a second time.
        playerUnderground = IsUnderground;
        if (playerUnderground) SetUndergroundState();
        else SetOutsideState();
        EventManager.AddEventListener("pew-reached-bottom", LoadSounds);
        EventManager.AddEventListener("set-underground-state", LoadSounds);
        EventManager.AddEventListener("total-darkness", () => IncreaseDarknessTo(1));
        EventManager.AddEventListener("ensure-darken-lights", EnsureDarkness);
        // The variable holds whole percent: 40 becomes 0.4. Setting both values restores the
        // darkness at once instead of letting it rise again from 0.
        darkness = darknessTarget = GameStateManager.GetGameVar(DarknessVariable).ToInteger() / 100f;
    }

    /// <summary>
    /// Being marked as outside overrides the height, so low ground on the surface does not count as
    /// underground.
    /// </summary>
    bool IsUnderground => raverav.node.Position.Y < SurfaceHeight && !havePlayerOutside;

    public void LoadSounds()
    {
        insideSound = AudioEventManager.main.GetClip("inside");
        peripherySound = AudioEventManager.main.GetClip("periphery");
    }

    // ---- darkness

    public void IncreaseDarknessTo(float v) => SetDarknessTarget(MathF.Max(darknessTarget, v));
    /// <summary>
    /// Adds to the target, not to the current darkness, so steps that come in quick succession are
    /// not lost. The sum stays within 0 and 1: 0.9 plus 0.2 gives 1.
    /// </summary>
    public void IncrementDarkness(float v) => SetDarknessTarget(Math.Clamp(darknessTarget + v, 0, 1));

    public void EnsureDarkness()
    {
        // A target that is already darker is left alone, and the game variable is then not
        // written.
        if (darknessTarget < 0.75f) IncreaseDarknessTo(0.75f);
    }

    /// <summary>
    /// Both public ways to change the target end here, which keeps the target and the saved
    /// variable in step.
    /// </summary>
    void SetDarknessTarget(float target)
    {
        darknessTarget = target;
        // The conversion cuts off decimals: without this tolerance, a rounding error could cost one percent.
        GameStateManager.SetGameVar(DarknessVariable, ((int)(target * 100 + 0.001f)).ToString());
    }

    // ---- levels

    public void SetUndergroundState() => SetLevel(true, "disable-surface-sounds", "enable-underground-sounds");
    public void SetOutsideState() => SetLevel(false, "disable-underground-sounds", "enable-surface-sounds");

    /// <summary>
    /// Applies everything that differs between the two levels. It can be repeated without harm to
    /// the visible state, but each call triggers the two sound events again.
    /// </summary>
    void SetLevel(bool isUnderground, string silenceEvent, string soundEvent)
    {
        SetMaterialValue(GetRenderers(tintObjects), "_TintBlend", isUnderground ? 0 : SurfaceTint);
        foreach (var camera in tintCameras) camera.IsActive = !isUnderground;
        SetVisible(surfacePewRenderers, !isUnderground);
        foreach (var trail in ravidaMeshTrails) trail.enabled = isUnderground;
        foreach (var pewNode in (Node[])[insidePew, insidePewShadow])
            if (pewNode.Exists()) pewNode.IsActive = isUnderground;
        // The events follow one frame later, so that listeners added during the current frame,
        // such as at the start of the scene, receive them too. The old level is silenced before
        // the new one is heard.
        StartCoroutine(TimeUtils.DelayOneFrame(() =>
        {
            EventManager.TriggerEvent(silenceEvent);
            EventManager.TriggerEvent(soundEvent);
        }));
    }

    static void SetVisible(Renderer[] renderers, bool isVisible)
    {
        foreach (var renderer in renderers) renderer.enabled = isVisible;
    }

    static void SetMaterialValue(Renderer[] renderers, string property, float value)
    {
        // A renderer can have several materials, and each of them gets the value.
        foreach (var renderer in renderers)
            foreach (var material in renderer.Materials) material.Set(property, value);
    }
}
