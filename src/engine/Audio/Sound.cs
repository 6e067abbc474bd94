namespace Engine;

/// <summary>Samples in one or two interleaved channels. Synthesised sounds are rendered in the background; long sounds are streamed instead.</summary>
public sealed class Sound
{
    /// <summary>Frames per second of the mixer, and of sounds that set no other rate.</summary>
    public const int Rate = 48000;

    /// <summary>In seconds. Longer sounds are streamed: rendered as a whole, they would take too much memory.</summary>
    const float MaxRenderedDuration = 30;

    static readonly List<Sound> renderedSounds = [];

    public string name;
    public float[] samples = [];
    public int Channels = 1;
    /// <summary>Frames per second; a frame has one sample for each channel. Sounds without high frequencies need fewer.</summary>
    public int rate = Rate;
    /// <summary>The words that are sung in it.</summary>
    public readonly List<SungWord> words = [];
    internal readonly List<Theremin> theremins = [];
    internal SynthDefinition definition;
    volatile int pendingFrames;
    Task rendering;

    static Sound() => Stage.SceneLeft += ReleaseUnused;

    public int Frames => definition?.Frames ?? samples.Length / Channels;
    /// <summary>Number of frames that are rendered already.</summary>
    public int ReadyFrames => IsUnrendered ? 0 : Frames - pendingFrames;
    public float length => Frames / (float)rate;
    /// <summary>Whether it was synthesised as a loop, so that its end continues into its start.</summary>
    public bool IsLoop => definition?.IsLoop == true;
    bool IsUnrendered => definition != null && rendering == null;

    /// <summary>Starts rendering, so that the samples are ready when they are needed. Each voice streams long sounds by itself.</summary>
    public void Prepare()
    {
        if (length <= MaxRenderedDuration) Render();
    }

    /// <summary>Returns what the loudest theremin plays at a time in seconds: its pitch in Hz, and its loudness from 0 to 1.</summary>
    public (float hertz, float loudness) EvaluateTheremin(double time) => theremins.Select(theremin => theremin.Evaluate(time)).MaxBy(played => played.loudness);

    internal StreamBuffer OpenStream() => IsUnrendered && length > MaxRenderedDuration ? new StreamBuffer(definition, Channels) : null;

    internal void Render()
    {
        if (!IsUnrendered) return;
        samples = GC.AllocateUninitializedArray<float>(Frames * Channels);
        pendingFrames = Frames;
        renderedSounds.Add(this);
        rendering = Task.Run(() => definition.Render(samples, Channels, ready => pendingFrames = Frames - ready));
    }

    /// <summary>Renders the whole sound, even a long one, and waits until it is complete.</summary>
    public Sound WaitUntilReady()
    {
        Render();
        rendering?.Wait();
        return this;
    }

    /// <summary>Waits for a rendering that has already started.</summary>
    internal void WaitForRendering() => rendering?.Wait();

    // The next scene has its own sounds. Those that both scenes share are quickly rendered again.
    static void ReleaseUnused()
    {
        for (int i = renderedSounds.Count - 1; i >= 0; i--)
        {
            var sound = renderedSounds[i];
            if (!sound.rendering.IsCompleted || Mixer.IsPlaying(sound)) continue;
            sound.rendering = null;
            sound.samples = [];
            renderedSounds.RemoveAt(i);
        }
    }
}
