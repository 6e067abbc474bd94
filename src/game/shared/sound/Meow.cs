namespace Clv;

/// <summary>One meow of a cat, with its symbol and its sounds.</summary>
public class Meow
{
    public Mesh symbol;
    public Sound sound;
    /// <summary>The same sound with reverb.</summary>
    public Sound wet;
    /// <summary>Loudness over time.</summary>
    public Channel amplitude = new();
    public float stride, peak, intensity;
    public float amplitudeTimestep = 0.1f;
    public float amplitudeThreshold = 0.01f;
    public float amplitudeMultiplier = 1;
}
