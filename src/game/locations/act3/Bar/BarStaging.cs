namespace Clv;

/// <summary>Turns the bar into a stage under the night sky, and back: lights, windows, sky, and which copies of Vodizuv and Derado are visible.</summary>
public class BarStaging : VexelBehavior
{
    /// <summary>Y position of the characters that are hidden at the moment, in metres.</summary>
    const float Away = -100;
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
    public bool skyActive;

    Renderer[] view;
    Renderer dress, stage, stageGlow, christmas, christmasGlow, singerGlow, foreground;
    Renderer[] overhead;

    protected override void Create()
    {
        view = [outside.Get<Renderer>(), outsideGlow.Get<Renderer>(), outsideLines.Get<Renderer>(), outsideTrees.Get<Renderer>()];
        (dress, stage, christmas) = (vodizuvDress.Get<Renderer>(), stageLights.Get<Renderer>(), christmasLights.Get<Renderer>());
        (foreground, singerGlow, stageGlow, christmasGlow) = (foregroundGlow.Get<Renderer>(), vodizuvGlow.Get<Renderer>(), stageLightGlow.Get<Renderer>(), christmasLightsGlow.Get<Renderer>());
        overhead = [.. ceilingLights.Select(l => l.Get<Renderer>())];
    }

    protected override void Start()
    {
        foreach (var element in skyElements) element.Active = false;
        AudioEventManager.main.FadeIn(roomSounds, 0.5f);
        Subtitler.main.LocAndShowCaptionAfterDelay(2, "[air conditioner hums]", "Captions.json|58");
    }

    protected override void Update()
    {
        float c = BarCeiling.main.time;
        UpdateSky(c);
        UpdateOutside();
        UpdateLighting(c);
    }

    void UpdateSky(float c)
    {
        if (c > 0 != skyActive)
        {
            skyActive = c > 0;
            foreach (var element in skyElements) element.Active = skyActive;
        }
        skyBlackout.LocalPosition = new Vector3(0, 30 * Math.Clamp(c, 0, 1), 0);
        Material.Global.Set("_BarStarAlpha", c);
    }

    /// <summary>Fades out the view through the windows while the camera is in the middle of the room. It does not return while the ceiling is open.</summary>
    void UpdateOutside()
    {
        float v = Lerp.EaseInOut(0, 1, MathF.Min(MathF.Abs(Camera.Main.node.LocalPosition.X / 10), 1), 0.25f, 0.75f);
        bool shown = view[0].enabled, wanted = v != 0 && (shown || !BarCeiling.main.elevated);
        foreach (var part in view)
        {
            if (shown != wanted) part.enabled = wanted;
            part.material.Set("_Albedo", v);
        }
    }

    void UpdateLighting(float c)
    {
        lightTime = c < 0.25f ? Lerp.Linear(0, 0.4f, 4 * c) : Lerp.Linear(0.4f, 1, (c - 0.25f) * 1.333333f, 0, 0.02f);
        bool onStage = lightTime >= 0.5f;
        mainLight.node.Position = (onStage ? stageLightTransform : overheadLightTransform).Position;
        mainLight.node.Rotation = (onStage ? stageLightTransform : overheadLightTransform).Rotation;
        mainLight.range = onStage ? stageLightRange : overheadLightRange;
        mainLight.colour = onStage ? stageLightColor : overheadLightColor;

        float a = Lerp.EaseInOut(stageLightIntensity, dimmedLightIntensity, c, 0, 0.5f);
        // The main light is off halfway through, which hides the exchange of the characters.
        float k = 0.5f + 0.5f * MathF.Cos(MathF.Tau * lightTime);
        windowLight.intensity = 0.75f * (1 - k);
        mainLight.intensity = k * (overheadLightIntensity + (a - overheadLightIntensity) * Math.Clamp(lightTime, 0, 1));
        if (!onStage) mainLight.intensity -= 0.03f * (0.5f + 0.5f * MathF.Sin(150 * Clock.Time));

        float b = Lerp.EaseInOut(0.5f, 1, lightTime, 0.5f, 0.5f), s = Lerp.EaseInOut(0, 1, lightTime, 0.5f, 0.5f), d = Lerp.EaseInOut(1, 0, lightTime, 0, 0.5f);
        vodizuvLight.intensity = s * vodizuvLightIntensity;
        dress.material.Set("_Albedo", s);
        foreach (var lamps in (ReadOnlySpan<Renderer>)[stage, christmas])
        {
            lamps.material.Set("_Albedo", b);
            lamps.material.Set("_Emit", s);
        }
        stageGlow.material.Set("_Albedo", s);
        christmasGlow.material.Set("_Albedo", s);
        singerGlow.material.Set("_Alpha", s);
        foreach (var lamp in overhead) lamp.material.Set("_Emit", d);

        if (lightTime > 0.5f && NavMeshUtils.IsActiveAgent(vodizuv.agent)) HideVodizuvDerado();
        else if (lightTime < 0.5f && !NavMeshUtils.IsActiveAgent(vodizuv.agent)) ShowVodizuvDerado();

        foreground.material.Set("_Alpha", d);
        if (foreground.enabled != d > 0) foreground.enabled = d > 0;
    }

    // The walking characters and those on the stage are never visible at the same time.

    public void HideVodizuvDerado()
    {
        foreach (var who in (ReadOnlySpan<CharacterManager>)[vodizuv, derado])
        {
            who.agent.enabled = false;
            who.node.Position = who.node.Position with { Y = Away };
        }
    }

    public void ShowVodizuvDerado()
    {
        foreach (var who in (ReadOnlySpan<CharacterManager>)[vodizuv, derado])
        {
            who.node.Position = who.node.Position with { Y = 0 };
            who.agent.enabled = true;
        }
    }
}
