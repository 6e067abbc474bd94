namespace Engine;

/// <summary>The part of a long sound that is being played: a ring buffer, filled in the background. Each voice has its own.</summary>
sealed class StreamBuffer(SynthDefinition recipe, int channels)
{
    /// <summary>Capacity in frames. It has to be a power of two, because <see cref="Voice"/> masks its positions with it.</summary>
    public const int Size = 1 << 17;
    const int Ahead = Size - Part.ControlPeriod, Enough = Size / 2;

    public readonly float[] samples = new float[Size * channels];
    Synth performance;
    long heard, ready;
    int writing;

    /// <summary>Number of frames rendered so far, counted from the start of the first loop.</summary>
    public long Ready => Volatile.Read(ref ready);

    /// <summary>Releases everything before a position, and renders more if little is left.</summary>
    public void Follow(long place)
    {
        Volatile.Write(ref heard, place);
        if (Ready - place > Enough || Interlocked.Exchange(ref writing, 1) == 1) return;
        // Without a device nothing has to be on time, and tests need every sample.
        if (Mixer.HasDevice) Task.Run(Write);
        else Write();
    }

    void Write()
    {
        if (performance == null || heard > ready)
        {
            Volatile.Write(ref ready, heard / Part.ControlPeriod * Part.ControlPeriod);
            performance = recipe.Start(ready);
        }
        for (; ready - Volatile.Read(ref heard) <= Ahead - Part.ControlPeriod; Volatile.Write(ref ready, ready + Part.ControlPeriod))
            performance.Next(samples, channels, (int)(ready % Size));
        Volatile.Write(ref writing, 0);
    }
}
