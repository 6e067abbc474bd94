namespace Clv;

/// <summary>One phrase of the town's cat: how it is written, how it sounds, and how it moves her.</summary>
public class Meow
{
    public Mesh symbol;
    public Sound sound;
    /// <summary>The same sound with the reverb of the room.</summary>
    public Sound wet;
    /// <summary>Loudness over time.</summary>
    public Channel amplitude = new();
    public float stride, peak, intensity;
    public float amplitudeTimestep = 0.1f;
    public float amplitudeThreshold = 0.01f;
    public float amplitudeMultiplier = 1;
}
