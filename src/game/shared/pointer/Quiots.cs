/*
 * Plays one marker animation per destination on a single shared node. Place positions it and
 * Display rewinds the clip, after which LateUpdate derives the brightness of each part from the
 * clip's normalized time. OnHorseshoeHit starts the ring, which then runs on its own timer,
 * ringTime, instead of the clip's time.
 */
namespace Clv;

/// <summary>Marks the destination of a walk or drive: an iron stake lands there, then a horseshoe around it, and both fade out.</summary>
public class Quiots : VexelBehavior
{
    const float RingSpeed = 0.75f;
    const float FlickersPerSecond = 8;

    [Singleton] public static Quiots main;

    /// <summary>Draws the light on the ground.</summary>
    public Renderer projector;
    public Node steel, steelLines, ringTransform;
    public Renderer ringRenderer, steelRenderer, steelLinesRenderer;
    public GlowSprite stakeGlow, ring;
    public ClipState score;
    public Sound stakeSound, horseshoeSound;
    public bool horseshoeHasHit;
    /// <summary>From 0 to 1 while the ring spreads.</summary>
    public float ringTime = 1;
    public bool visible = true;

    /// <summary>Creates the marker once for each scene. It is reused for every destination.</summary>
    public static void Instantiate()
    {
        // If the marker already exists or the template yields nothing, main stays as it is.
        if (main.Exists() || Templates.Create("Quiots") is not { } markerNode) return;
        markerNode.name = "Quiots";
        main = markerNode.Get<Quiots>();
    }

    protected override void Create()
    {
        projector = node.Find("Light").Get<Renderer>();
        steel = node.Find("Steel");
        steelLines = node.Find("Steel_Lines");
        ringTransform = node.Find("Ring");
        ringRenderer = ringTransform.Get<Renderer>();
        steelRenderer = steel.Get<Renderer>();
        steelLinesRenderer = steelLines.Get<Renderer>();
        stakeGlow = node.Find("StakeHalo").Get<GlowSprite>();
        ring = ringTransform.Get<GlowSprite>();
        score = myAnimation["QuiotsScore"];
        stakeSound = Resources.Find<Sound>("MarkerStakeSound");
        horseshoeSound = Resources.Find<Sound>("OptionChooseSound");
        stakeGlow.intensity = ring.intensity = 0;
    }

    public void Place(Vector3 stake, Vector3 player)
    {
        // The position comes first, since the direction to the player depends on it.
        node.Position = stake;
        node.LookAt(player);
    }

    public void Display()
    {
        score.Time = 0;
        score.Weight = 1;
        score.Enabled = true;
        // Clearing the flag and setting ringTime to its end stops a ring left over from the
        // previous destination.
        horseshoeHasHit = false;
        stakeGlow.intensity = ring.intensity = 0;
        ringTime = 1;
    }

    void OnStakeHit() => myAudioSource.PlayOnce(stakeSound, 0.1f);

    void OnHorseshoeHit()
    {
        myAudioSource.PlayOnce(horseshoeSound, 0.05f);
        horseshoeHasHit = true;
        ringTime = 0;
    }

    protected override void LateUpdate()
    {
        float t = score.NormalizedTime;
        // The clip's last frame is held for another clip length, while the marker fades out.
        float fadeOut = Lerp.EaseInOut(1, 0, t * 0.5f, 0.5f, 0.5f);
        // Rises over the first 5% of the clip and falls to 0 between normalized times 1 and 2. At
        // 0.025 it is 0.5, at 0 it is 0, so a rewound marker starts hidden.
        float light = Lerp.Linear(0, 1, t, 0, 0.05f) * fadeOut;
        // Set before the early return below, so that the shader value also reaches 0 when the
        // marker is hidden.
        Material.Global.Set("_QuiotsIntensity", fadeOut * Lerp.Linear(0, 0.75f, t, 0.1f, 0.05f));
        SetVisible(light > 0);
        if (!visible) return;
        steelLinesRenderer.material.Set("_Albedo", light);
        steelRenderer.material.Set("_Albedo", light * Lerp.EaseInOut(0, 1, t, 0.25f, 0.1f) * 0.5f);
        stakeGlow.intensity = light * Lerp.EaseInOut(0, 1, t / 0.2f);
        if (horseshoeHasHit) UpdateRing();
    }

    void UpdateRing()
    {
        ringTime = Motion.MoveTowards(ringTime, 1, RingSpeed * Clock.Delta);
        float remaining = 1 - ringTime;
        // Grows from 0.5 to 2, fast at first and slower towards the end. At ringTime 0.5,
        // remaining is 0.5 and the scale is 0.5 + 1.5 * 0.75 = 1.625. The whole spread takes 1 /
        // 0.75, or about 1.33 seconds.
        ringTransform.LocalScale = new Vector3(0.5f + 1.5f * Math.Clamp(1 - remaining * remaining, 0, 1));
        ring.intensity = (0.5f * MathF.Sin(FlickersPerSecond * MathF.Tau * Clock.Time) + 0.5f) * remaining * 0.75f;
    }

    void SetVisible(bool isVisible)
    {
        if (visible == isVisible) return;
        visible = isVisible;
        steelRenderer.enabled = steelLinesRenderer.enabled = ringRenderer.enabled = projector.enabled = isVisible;
        // LateUpdate no longer updates the glows while hidden, so they would keep their last
        // intensity without this.
        if (!isVisible) stakeGlow.intensity = ring.intensity = 0;
    }
}
