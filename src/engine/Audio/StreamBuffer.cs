namespace Engine;

/// <summary>The few seconds of a long sound that are just being heard. Each voice has its own, and it is written in the background.</summary>
sealed class StreamBuffer(SynthDefinition recipe, int channels)
{
    /// <summary>Frames that fit into it, again and again.</summary>
    public const int Size = 1 << 17;
    const int Ahead = Size - Part.ControlPeriod, Enough = Size / 2;

    public readonly float[] samples = new float[Size * channels];
    Synth performance;
    long heard, ready;
    int writing;

    /// <summary>How far it is written, in frames since the first beginning.</summary>
    public long Ready => Volatile.Read(ref ready);

    /// <summary>Nothing before this place is needed any more.</summary>
    public void Follow(long place)
    {
        Volatile.Write(ref heard, place);
        if (Ready - place > Enough || Interlocked.Exchange(ref writing, 1) == 1) return;
        // Without a device there is no hurry, and tests hear everything.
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
