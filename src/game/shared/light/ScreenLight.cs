namespace Clv;

/// <summary>The flickering light of a television that cuts from image to image.</summary>
public abstract class ScreenLight : VexelBehavior
{
    static readonly float[] luminances = [0.5f, 0.75f, 1];

    readonly Noise1 flicker = Waves.CreateTriangle(), flutter = new(32);
    public float sceneLuminance;

    /// <summary>Switches to the next image, and returns its duration in seconds.</summary>
    protected float ShowNextImage()
    {
        sceneLuminance = SharedRandom.Pick(luminances);
        return SharedRandom.Range(1, 3);
    }

    protected float GetBrightness() => sceneLuminance
        * (0.8f + 0.2f * Math.Clamp(flicker.Linear(25 * Clock.Time), 0, 1))
        * (0.6f + 0.4f * Math.Clamp(flutter.Linear(0.1f * Clock.Time), 0, 1));
}
