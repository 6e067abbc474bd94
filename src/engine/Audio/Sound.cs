namespace Engine;

/// <summary>Samples in one or two interleaved channels. Synthesised sounds are rendered in the background when they are first played; long ones are streamed instead.</summary>
public sealed class Sound
{
    /// <summary>Frames per second of the mixer, and of sounds that set no other rate.</summary>
    public const int Rate = 48000;

    /// <summary>In seconds. Longer sounds are streamed: rendered as a whole, they would take too much memory.</summary>
    const float Long = 30;

    static readonly List<Sound> made = [];

    public string name;
    public float[] samples = [];
    public int channels = 1;
    /// <summary>Frames per second; a frame has one sample for each channel. Sounds without high frequencies need fewer.</summary>
    public int rate = Rate;
    /// <summary>The words that are sung in it.</summary>
    public readonly List<SungWord> words = [];
    internal readonly List<Theremin> theremins = [];
    internal SynthDefinition definition;
    volatile int missing;
    Task making;

    static Sound() => Stage.SceneLeft += ForgetUnheard;

    public int Frames => definition?.Frames ?? samples.Length / channels;
    /// <summary>Number of frames that are rendered already.</summary>
    public int Ready => IsDescribed ? 0 : Frames - missing;
    public float length => Frames / (float)rate;
    /// <summary>Whether it was synthesised as a loop, so that its end continues into its start.</summary>
    public bool IsLoop => definition?.IsLoop == true;
    bool IsDescribed => definition != null && making == null;

    /// <summary>Starts rendering, so that the samples are ready when they are needed. Each voice streams long sounds by itself.</summary>
    public void Prepare()
    {
        if (length <= Long) Make();
    }

    /// <summary>What the loudest theremin plays at a time in seconds: its pitch in Hz, and its loudness from 0 to 1.</summary>
    public (float hertz, float loudness) ThereminAt(double time) => theremins.Select(theremin => theremin.At(time)).MaxBy(played => played.loudness);

    internal StreamBuffer OpenStream() => IsDescribed && length > Long ? new StreamBuffer(definition, channels) : null;

    internal void Make()
    {
        if (!IsDescribed) return;
        samples = GC.AllocateUninitializedArray<float>(Frames * channels);
        missing = Frames;
        made.Add(this);
        making = Task.Run(() => definition.Render(samples, channels, ready => missing = Frames - ready));
    }

    /// <summary>Renders the whole sound, even a long one, and waits until it is complete.</summary>
    public Sound WaitUntilReady()
    {
        Make();
        making?.Wait();
        return this;
    }

    /// <summary>Waits for a rendering that has already started.</summary>
    internal void Await() => making?.Wait();

    // The next scene has its own sounds. Those that both scenes share are quickly rendered again.
    static void ForgetUnheard()
    {
        for (int i = made.Count - 1; i >= 0; i--)
        {
            var sound = made[i];
            if (!sound.making.IsCompleted || Mixer.Plays(sound)) continue;
            sound.making = null;
            sound.samples = [];
            made.RemoveAt(i);
        }
    }
}
