namespace Clv;

/// <summary>Makes a sound duller with distance, or the other way round.</summary>
public class LowPassFilterByDistance : VexelBehavior
{
    /// <summary>The cutoff changes between these two distances. 0 is near, 1 is the panner's maximum distance.</summary>
    public float nearNormalValue, farNormalValue = 0.5f;
    /// <summary>In Hz.</summary>
    public float nearCutoff, farCutoff;
    PanSoundByScreenPosition panner;
    LowPassFilter filter;

    protected override void OnEnabled()
    {
        panner = Get<PanSoundByScreenPosition>();
        filter = Get<LowPassFilter>();
    }

    protected override void Update()
    {
        float distanceFraction = SoundDistance.Normalize(1 - panner.normalizedDistance, nearNormalValue, farNormalValue);
        filter.cutoff = nearCutoff + distanceFraction * (farCutoff - nearCutoff);
    }
}
