/*
 * Derives the look of the bar from BarCeiling.main.time in every Update, so raising and lowering
 * the ceiling run through the same code in opposite directions. The ceiling time drives the sky
 * directly and is turned into lightTime, from which the lights, the materials and the exchange of
 * the characters follow. The window view depends on the camera and on the ceiling's elevated flag
 * instead. BarPerformance also reads lightTime and raises its own dancers above 0.5, the threshold
 * at which the walking ones are hidden here.
 */
namespace Clv;

/// <summary>Turns the bar into a stage under the night sky, and back: lights, windows, sky, and which copies of Vodizuv and Derado are visible.</summary>
public class BarStaging : VexelBehavior
{
    /// <summary>Y position of the characters that are hidden at the moment, in metres.</summary>
    const float HiddenHeight = -100;
    static readonly string[] roomSounds = ["neon-signs", "bar-room-tone"];

    [Singleton] public static BarStaging main;

    public Light mainLight, windowLight, vodizuvLight;
    /// <summary>The view through the windows.</summary>
    public Node outside, outsideGlow, outsideLines, outsideTrees;
    public Node stageLights, stageLightGlow, christmasLights, christmasLightsGlow, skyBlackout, vodizuvGlow, foregroundGlow, vodizuvDress;
    public List<Node> ceilingLights = [], skyElements = [];
    /// <summary>Transforms of <see cref="mainLight"/> for the room and for the stage.</summary>
    public Node overheadLightTransform, stageLightTransform;
    public Colour overheadLightColor = Colour.White, stageLightColor = Colour.White;
    public float overheadLightRange = 20, stageLightRange = 20, overheadLightIntensity = 1, stageLightIntensity = 1, dimmedLightIntensity = 0.5f, vodizuvLightIntensity = 1;
    public CharacterManager vodizuv, derado;

    /// <summary>0 while the ceiling lights are on, 1 when only the stage is lit.</summary>
    public float lightTime;
    /// <summary>
    /// Last state written to skyElements. Start switches them off to match the initial false, and
    /// UpdateSky touches them only when the state changes.
    /// </summary>
    public bool skyActive;

    Renderer[] outsideRenderers;
    Renderer dressRenderer, stageLightsRenderer, stageGlowRenderer, christmasLightsRenderer, christmasGlowRenderer, vodizuvGlowRenderer, foregroundGlowRenderer;
    Renderer[] ceilingLightRenderers;

    protected override void Create()
    {
        outsideRenderers = [outside.Get<Renderer>(), outsideGlow.Get<Renderer>(), outsideLines.Get<Renderer>(), outsideTrees.Get<Renderer>()];
        (dressRenderer, stageLightsRenderer, christmasLightsRenderer) = (vodizuvDress.Get<Renderer>(), stageLights.Get<Renderer>(), christmasLights.Get<Renderer>());
        (foregroundGlowRenderer, vodizuvGlowRenderer, stageGlowRenderer, christmasGlowRenderer) = (foregroundGlow.Get<Renderer>(), vodizuvGlow.Get<Renderer>(), stageLightGlow.Get<Renderer>(), christmasLightsGlow.Get<Renderer>());
        ceilingLightRenderers = [.. ceilingLights.Select(l => l.Get<Renderer>())];
    }

    protected override void Start()
    {
        foreach (var element in skyElements) element.IsActive = false;
        AudioEventManager.main.FadeIn(roomSounds, 0.5f);
        Subtitler.main.LocAndShowCaptionAfterDelay(2, "[air conditioner hums]", "Captions.json|58");
    }

    protected override void Update()
    {
        float ceilingTime = BarCeiling.main.time;
        UpdateSky(ceilingTime);
        UpdateOutside();
        UpdateLighting(ceilingTime);
    }

    void UpdateSky(float ceilingTime)
    {
        if (ceilingTime > 0 != skyActive)
        {
            skyActive = ceilingTime > 0;
            foreach (var element in skyElements) element.IsActive = skyActive;
        }
        skyBlackout.LocalPosition = new Vector3(0, 30 * Math.Clamp(ceilingTime, 0, 1), 0);
        Material.Global.Set("_BarStarAlpha", ceilingTime);
    }

    /// <summary>Fades out the view through the windows while the camera is near the stage. It does not return while the ceiling is up.</summary>
    void UpdateOutside()
    {
        // The distance is divided by 10 and cut off at 1, then eased between 0.25 and 0.75: the
        // view is gone up to 2.5 from X = 0, on either side, and full from 7.5.
        float visibility = Lerp.EaseInOut(0, 1, MathF.Min(MathF.Abs(Camera.Main.node.LocalPosition.X / 10), 1), 0.25f, 0.75f);
        // The first renderer stands for all four, which are switched together. A visible view
        // stays until visibility is 0, even with the ceiling up; a hidden one returns only when
        // elevated is false, which Lower sets at once, before the tiles are down.
        bool wasVisible = outsideRenderers[0].enabled, isVisible = visibility != 0 && (wasVisible || !BarCeiling.main.elevated);
        foreach (var renderer in outsideRenderers)
        {
            if (wasVisible != isVisible) renderer.enabled = isVisible;
            renderer.material.Set("_Albedo", visibility);
        }
    }

    void UpdateLighting(float ceilingTime)
    {
        // Reaches 0.4 over the first quarter of the lift, then goes from 0.4 to 1 within the next
        // 0.015 of ceilingTime, because 0.02 / 1.333333 = 0.015. It passes 0.5 at about 0.2525 and
        // is 1 from 0.265 on.
        lightTime = ceilingTime < 0.25f ? Lerp.Linear(0, 0.4f, 4 * ceilingTime) : Lerp.Linear(0.4f, 1, (ceilingTime - 0.25f) * 1.333333f, 0, 0.02f);
        bool isStageLit = lightTime >= 0.5f;
        mainLight.node.Position = (isStageLit ? stageLightTransform : overheadLightTransform).Position;
        mainLight.node.Rotation = (isStageLit ? stageLightTransform : overheadLightTransform).Rotation;
        mainLight.range = isStageLit ? stageLightRange : overheadLightRange;
        mainLight.colour = isStageLit ? stageLightColor : overheadLightColor;

        // Follows ceilingTime and not lightTime, so the main light goes on changing until the
        // ceiling is half up, well after lightTime has reached 1.
        float loweredIntensity = Lerp.EaseInOut(stageLightIntensity, dimmedLightIntensity, ceilingTime, 0, 0.5f);
        // The main light is off halfway through, which hides the exchange of the characters.
        float fade = 0.5f + 0.5f * MathF.Cos(MathF.Tau * lightTime);
        windowLight.intensity = 0.75f * (1 - fade);
        mainLight.intensity = fade * (overheadLightIntensity + (loweredIntensity - overheadLightIntensity) * Math.Clamp(lightTime, 0, 1));
        // Flicker of the room light: the sine is mapped to 0 to 1, so at most 0.03 is taken away.
        if (!isStageLit) mainLight.intensity -= 0.03f * (0.5f + 0.5f * MathF.Sin(150 * Clock.Time));

        // The ranges of bulbAlbedo and stageLevel begin and end at 0.5, so they switch there
        // instead of blending, while overheadLevel falls to 0 across the first half.
        float bulbAlbedo = Lerp.EaseInOut(0.5f, 1, lightTime, 0.5f, 0.5f), stageLevel = Lerp.EaseInOut(0, 1, lightTime, 0.5f, 0.5f), overheadLevel = Lerp.EaseInOut(1, 0, lightTime, 0, 0.5f);
        vodizuvLight.intensity = stageLevel * vodizuvLightIntensity;
        dressRenderer.material.Set("_Albedo", stageLevel);
        foreach (var lights in (ReadOnlySpan<Renderer>)[stageLightsRenderer, christmasLightsRenderer])
        {
            lights.material.Set("_Albedo", bulbAlbedo);
            lights.material.Set("_Emit", stageLevel);
        }
        stageGlowRenderer.material.Set("_Albedo", stageLevel);
        christmasGlowRenderer.material.Set("_Albedo", stageLevel);
        vodizuvGlowRenderer.material.Set("_Alpha", stageLevel);
        foreach (var light in ceilingLightRenderers) light.material.Set("_Emit", overheadLevel);

        // Vodizuv's agent serves as the memory for both characters: hiding disables it and showing
        // enables it, so that an exchange is not repeated in each frame. At exactly 0.5 neither
        // happens.
        if (lightTime > 0.5f && NavMeshUtils.IsActiveAgent(vodizuv.agent)) HideVodizuvDerado();
        else if (lightTime < 0.5f && !NavMeshUtils.IsActiveAgent(vodizuv.agent)) ShowVodizuvDerado();

        foregroundGlowRenderer.material.Set("_Alpha", overheadLevel);
        if (foregroundGlowRenderer.enabled != overheadLevel > 0) foregroundGlowRenderer.enabled = overheadLevel > 0;
    }

    /// <summary>Hides the walking characters while <see cref="BarPerformance"/> shows them on the stage.</summary>
    public void HideVodizuvDerado()
    {
        foreach (var character in (ReadOnlySpan<CharacterManager>)[vodizuv, derado])
        {
            // The agent is disabled before the move, and in ShowVodizuvDerado enabled after it, so
            // that it is not active while the character is at HiddenHeight.
            character.agent.enabled = false;
            character.node.Position = character.node.Position with { Y = HiddenHeight };
        }
    }

    public void ShowVodizuvDerado()
    {
        foreach (var character in (ReadOnlySpan<CharacterManager>)[vodizuv, derado])
        {
            character.node.Position = character.node.Position with { Y = 0 };
            character.agent.enabled = true;
        }
    }
}
