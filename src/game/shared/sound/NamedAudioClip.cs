namespace Clv;

/// <summary>A sound under a name, for tables of songs and stations.</summary>
public class NamedAudioClip
{
    public string name;
    public Sound clip;
    public float volume = 1, pitch = 1;
}
