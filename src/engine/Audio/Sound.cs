namespace Engine;

/// <summary>Samples, one channel or two side by side. Described sounds are made when somebody first plays them, a little ahead of being heard.</summary>
public sealed class Sound
{
    /// <summary>Of the mixer, and of sounds unless they say otherwise.</summary>
    public const int Rate = 48000;

    static readonly List<Sound> made = [];

    public string name;
    public float[] samples = [];
    public int channels = 1;
    /// <summary>Moments a second. Slow, dull sounds need fewer.</summary>
    public int rate = Rate;
    internal Recipe recipe;
    volatile int missing;
    Task making;

    static Sound() => Stage.SceneLeft += ForgetUnheard;

    public int Moments => recipe?.Moments ?? samples.Length / channels;
    /// <summary>How many moments can be heard already.</summary>
    public int Ready => making == null && recipe != null ? 0 : Moments - missing;
    public float length => Moments / (float)rate;

    /// <summary>Begins to make the samples, so that they are there when they are needed.</summary>
    public void Prepare()
    {
        if (recipe == null || making != null) return;
        samples = GC.AllocateUninitializedArray<float>(Moments * channels);
        missing = Moments;
        made.Add(this);
        making = Task.Run(() => recipe.Make(samples, channels, ready => missing = Moments - ready));
    }

    /// <summary>Waits until the last sample is there.</summary>
    public Sound Finish()
    {
        Prepare();
        making?.Wait();
        return this;
    }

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
