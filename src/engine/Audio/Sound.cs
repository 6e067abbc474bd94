namespace Engine;

/// <summary>Samples, one channel or two side by side. Described sounds are made when somebody first plays them, a little ahead of being heard; long ones are never there as a whole.</summary>
public sealed class Sound
{
    /// <summary>Of the mixer, and of sounds unless they say otherwise.</summary>
    public const int Rate = 48000;

    /// <summary>Seconds. Longer ones would fill the memory.</summary>
    const float Long = 30;

    static readonly List<Sound> made = [];

    public string name;
    public float[] samples = [];
    public int channels = 1;
    /// <summary>Frames a second, each a sample for every channel. Slow, dull sounds need fewer.</summary>
    public int rate = Rate;
    /// <summary>What is sung in it.</summary>
    public readonly List<SungWord> words = [];
    internal readonly List<Theremin> theremins = [];
    internal SynthDefinition definition;
    volatile int missing;
    Task making;

    static Sound() => Stage.SceneLeft += ForgetUnheard;

    public int Frames => definition?.Frames ?? samples.Length / channels;
    /// <summary>How many frames can be heard already.</summary>
    public int Ready => IsDescribed ? 0 : Frames - missing;
    public float length => Frames / (float)rate;
    /// <summary>Its end was made to meet its beginning.</summary>
    public bool IsLoop => definition?.IsLoop == true;
    bool IsDescribed => definition != null && making == null;

    /// <summary>Begins to make the samples, so that they are there when they are needed. Of long sounds each voice has a stream.</summary>
    public void Prepare()
    {
        if (length <= Long) Make();
    }

    /// <summary>What the theremin plays at that moment: its pitch in Hz, and from 0 to 1 how loud it is.</summary>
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

    /// <summary>Waits until the last sample is there, however many they are.</summary>
    public Sound WaitUntilReady()
    {
        Make();
        making?.Wait();
        return this;
    }

    /// <summary>Waits for what has been begun.</summary>
    internal void Await() => making?.Wait();

    // The next place has its own sounds; what it shares with this one is made again in no time.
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
