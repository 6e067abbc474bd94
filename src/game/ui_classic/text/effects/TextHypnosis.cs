namespace Clv.UI.Classic;

/// <summary>Moves and fades letters, stronger and weaker every two seconds.</summary>
public class TextHypnosis : TextEffect
{
    public static float time;
    /// <summary>Set by the location in every frame.</summary>
    public static float intensity;
    static int updatedFrame = -1;

    protected override void Update()
    {
        // With several texts the effect must not run faster.
        if (updatedFrame == Clock.Frame) return;
        updatedFrame = Clock.Frame;
        float swell = Math.Clamp(MathF.Sin(MathF.PI * Clock.Time) * 0.5f + 0.5f, 0, 1);
        time += Clock.Delta * (8 * swell + 2);
        Material.Global.Set("_HypnosisTextIntensity", intensity * (0.5f * swell + 0.5f));
        Material.Global.Set("_HypnosisTextTime", Math.Clamp(time % MathF.Tau, 0, MathF.Tau));
    }
}
