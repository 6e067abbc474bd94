namespace Clv;

/// <summary>A named sound, for tables of songs and radio stations.</summary>
public class NamedAudioClip
{
    public string name;
    public Sound clip;
    public float volume = 1, pitch = 1;
}
