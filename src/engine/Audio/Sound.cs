namespace Engine;

/// <summary>Samples, one channel or two side by side. They may still be on their way: whoever plays them waits for the rest.</summary>
public sealed class Sound
{
    /// <summary>Of the mixer, and of sounds unless they say otherwise.</summary>
    public const int Rate = 48000;

    public string name;
    public float[] samples = [];
    public int channels = 1;
    /// <summary>Moments a second. Slow, dull sounds need fewer.</summary>
    public int rate = Rate;
    volatile int missing;

    public int Moments => samples.Length / channels;
    /// <summary>How many moments can be heard already.</summary>
    public int Ready => Moments - missing;
    public float length => Moments / (float)rate;

    /// <summary>Told by whoever makes the samples, while others may already be listening.</summary>
    internal void Progress(int ready) => missing = Moments - ready;
}
