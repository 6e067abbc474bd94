namespace Engine;

/// <summary>On a source's node: lets only a part of its sound through.</summary>
public abstract class Cut : Component
{
    /// <summary>Hz.</summary>
    public float cutoff;
    public float resonance = 1;
}

public class LowPass : Cut
{
    public LowPass() => cutoff = 5000;
}

public class HighPass : Cut
{
    public HighPass() => cutoff = 10;
}
