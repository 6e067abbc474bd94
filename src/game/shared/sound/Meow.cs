namespace Clv;

/// <summary>One thing that the cat of the town has to say: how it is written, how it sounds, and how it moves her.</summary>
public class Meow
{
    public Mesh symbol;
    public Sound sound;
    /// <summary>The same in the room that answers.</summary>
    public Sound wet;
    /// <summary>Loudness over time.</summary>
    public Channel amplitude = new();
    public float stride, peak, intensity;
    public float amplitudeTimestep = 0.1f;
    public float amplitudeThreshold = 0.01f;
    public float amplitudeMultiplier = 1;
}
