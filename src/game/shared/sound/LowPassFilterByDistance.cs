namespace Clv;

/// <summary>What is far away sounds duller, or the other way round.</summary>
public class LowPassFilterByDistance : VexelBehavior
{
    /// <summary>0 is near, 1 as far as the panner hears.</summary>
    public float nearNormalValue, farNormalValue = 0.5f;
    /// <summary>Hz.</summary>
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
        float far = SoundDistance.Normalize(1 - panner.normalizedDistance, nearNormalValue, farNormalValue);
        filter.cutoff = nearCutoff + far * (farCutoff - nearCutoff);
    }
}
