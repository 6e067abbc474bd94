namespace Engine;

/// <summary>On a source's node: lets only a part of its sound through.</summary>
public abstract class SoundFilter : Component
{
    /// <summary>Hz.</summary>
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
