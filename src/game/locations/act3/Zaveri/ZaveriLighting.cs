/*
 * Fades the hall between two states that MainLights and LowLights select through lightTimeTarget.
 * Update moves lightTime toward that target, eases it into a darkness from 0 to 1, and derives
 * both light intensities and the albedo of the backdrop from it. The peak event of ZaveriNoise
 * sets glitchLevel, which briefly dims the main light, and the beam time of ZaveriDisplay makes
 * the low light pulse.
 */
namespace Clv;

/// <summary>Lights the hall around the machine, with the fire or with the machine's screen.</summary>
public class ZaveriLighting : VexelBehavior
{
    const int SampleCount = 64;

    [Singleton] public static ZaveriLighting main;

    public Light mainLight, lowLight;
    public Colour lowLightColor, highLightColor;
    public Node backdrop, backdropLines, backdropFire;
    /// <summary>0 while the fire lights the hall, 1 while the screen does.</summary>
    public float lightTime, lightTimeTarget;
    /// <summary>
    /// The two intensities are read from the lights once in Start. Update scales these stored
    /// values, because scaling the lights' current values would compound from frame to frame.
    /// </summary>
    public float glitchLevel, mainLightIntensity, lowLightIntensity;
    float glitchLevelVelocity;
    Noise1 noise, noiseFast;
    List<Material> backdropMaterials;

    protected override void Start()
    {
        (noise, noiseFast) = (new Noise1(SampleCount), new Noise1(SampleCount));
        (mainLightIntensity, lowLightIntensity) = (mainLight.intensity, lowLight.intensity);
        backdropMaterials = [.. ((Node[])[backdrop, backdropLines, backdropFire]).SelectMany(b => b.Get<Renderer>().Materials)];
        EventManager.AddEventListener("vector-glitch-peak", () => glitchLevel = 1);
        if (ScreenManager.main.Exists()) ScreenManager.main.defaultScreenCamera.clearMode = ClearMode.Nothing;
        DebugManager.AddKey(Key.Z, MainLights);
        DebugManager.AddKey(Key.X, LowLights);
    }

    public void MainLights() => lightTimeTarget = 0;
    public void LowLights() => lightTimeTarget = 1;

    protected override void Update()
    {
        glitchLevel = Maths.DampedSpring(glitchLevel, 0, ref glitchLevelVelocity, 0.5f);
        // The fade to the screen takes 10 seconds (0.1 per second), the way back to the fire 4
        // seconds (0.25 per second).
        lightTime = Motion.MoveTowards(lightTime, lightTimeTarget, Clock.Delta * (lightTimeTarget == 0 ? 0.25f : 0.1f));
        float darkness = Lerp.EaseInOut(0, 1, lightTime);

        float warmth = Math.Clamp(noise.Cubic(Clock.Time * 0.01f) + 0.2f * (2 * noiseFast.Cubic(Clock.Time * 0.1f) - 1), 0, 1);
        mainLight.colour = Colour.Mix(lowLightColor, highLightColor, warmth);
        // At full darkness a tenth of the main light remains, so the hall does not go black.
        mainLight.intensity = (mainLightIntensity - 0.05f * glitchLevel * ZaveriNoise.main.noiseLevel) * (0.1f + 0.9f * (1 - darkness));
        // The sine runs through two periods while beamTime grows by 1, and the pulse moves the low
        // light between 90 and 100 percent.
        float pulse = Math.Clamp(0.5f + 0.5f * MathF.Sin(4 * MathF.PI * ZaveriDisplay.main.beamTime), 0, 1);
        lowLight.intensity = darkness * lowLightIntensity * (0.9f + 0.1f * pulse);
        foreach (var material in backdropMaterials) material.Set("_Albedo", 0.25f + 0.75f * darkness);
    }
}
