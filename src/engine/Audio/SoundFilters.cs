namespace Engine;

/// <summary>Filters the sound sources of its node.</summary>
public abstract class SoundFilter : Component
{
    /// <summary>In Hz.</summary>
    public float cutoff;
    public float resonance = 1;
}

public class LowPassFilter : SoundFilter
{
    public LowPassFilter() => cutoff = 5000;
}

public class HighPassFilter : SoundFilter
{
    public HighPassFilter() => cutoff = 10;
}
