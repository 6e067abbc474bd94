namespace Engine;

/// <summary>Samples, 48,000 a second, one channel or two side by side.</summary>
public sealed class Sound
{
    public const int Rate = 48000;
    public string name;
    public float[] samples = [];
    public int channels = 1;
    public float length => samples.Length / (float)(channels * Rate);
}

/// <summary>Sources of one kind, heard through the same filters.</summary>
public sealed class SoundGroup(string name)
{
    public readonly string name = name;
    public float volume = 1;
    /// <summary>Hz; 22000 is open.</summary>
    public float lowPass = 22000;
}

/// <summary>The ears: a place for the game's own distances and pans, and the volume of everything.</summary>
public class Listener : Component
{
    public static float volume = 1;
}

public class SoundSource : Component
{
    public Sound clip;
    public bool loop;
    /// <summary>Below 0 is silence, above 1 is louder.</summary>
    public float volume = 1;
    /// <summary>0 stands still, below 0 plays backwards.</summary>
    public float pitch = 1;
    /// <summary>From -1, left, to 1, right.</summary>
    public float pan;
    public bool mute;
    public bool playOnStart;
    public SoundGroup group;
    /// <summary>Seconds from the beginning of the clip.</summary>
    public float time { get; set; }
    public int timeSamples { get => (int)(time * Sound.Rate); set => time = value / (float)Sound.Rate; }
    public bool isPlaying => false;
    public bool isPaused => false;

    public void Play() { }
    /// <summary>Starts exactly at a time of <see cref="Mixer.Time"/>.</summary>
    public void PlayAt(double time) { }
    public void Pause() { }
    public void UnPause() { }
    public void Stop() { }
    public void PlayOnce(Sound clip, float volume = 1) { }
}

/// <summary>On a source's node: filters its sound.</summary>
public class LowPass : Component
{
    public float cutoff = 5000;
    public float resonance = 1;
}

public class HighPass : Component
{
    public float cutoff = 10;
    public float resonance = 1;
}

public class Reverb : Component
{
    /// <summary>Hundredths of a decibel, from -10000 to 0.</summary>
    public float dry, room = -1000;
    public float decay = 1.5f;
}

/// <summary>Plain arithmetic that fills a buffer when a device, or a test, asks.</summary>
public static class Mixer
{
    /// <summary>The exact clock of what has been mixed, in seconds.</summary>
    public static double Time { get; private set; }
    public static SoundGroup Group(string name) => null;
    /// <summary>Values that groups expose by name, such as "SceneCutoff".</summary>
    public static void Set(string name, float value) { }
    public static float GetValue(string name) => 0;
    /// <summary>Mixes the next moments, left and right side by side.</summary>
    public static void Fill(Span<float> buffer) => buffer.Clear();
    /// <summary>Without a device the clock goes with the frames.</summary>
    internal static void Step() { }
}
