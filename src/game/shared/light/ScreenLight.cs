namespace Clv;

/// <summary>A television seen from its light: it cuts from one picture to the next, and flickers.</summary>
public abstract class ScreenLight : VexelBehavior
{
    static readonly float[] luminances = [0.5f, 0.75f, 1];

    readonly Noise1 flicker = Waves.Triangle(), flutter = new(32);
    public float sceneLuminance;

    /// <summary>To the next picture; returns for how many seconds it stays.</summary>
    protected float ShowNextImage()
    {
        sceneLuminance = SharedRandom.Pick(luminances);
        return SharedRandom.Range(1, 3);
    }

    protected float GetBrightness() => sceneLuminance
        * (0.8f + 0.2f * Math.Clamp(flicker.Linear(25 * Clock.Time), 0, 1))
        * (0.6f + 0.4f * Math.Clamp(flutter.Linear(0.1f * Clock.Time), 0, 1));
}
