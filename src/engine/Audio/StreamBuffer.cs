namespace Engine;

/// <summary>The part of a long sound that is being played: a ring buffer, filled in the background. Each voice has its own.</summary>
sealed class StreamBuffer(SynthDefinition definition, int channels)
{
    /// <summary>Capacity in frames. It has to be a power of two, because <see cref="Voice"/> masks its positions with it.</summary>
    public const int Size = 1 << 17;
    const int MaxFramesAhead = Size - Part.ControlPeriod, RefillThreshold = Size / 2;

    public readonly float[] Samples = new float[Size * channels];
    Synth synth;
    long playedFrames, readyFrames;
    int isRendering;

    /// <summary>Where the rendered part ends, in frames from the start of the first loop.</summary>
    public long ReadyFrames => Volatile.Read(ref readyFrames);

    /// <summary>Releases everything before a position, and renders more if little is left.</summary>
    public void AdvanceTo(long position)
    {
        Volatile.Write(ref playedFrames, position);
        if (ReadyFrames - position > RefillThreshold || Interlocked.Exchange(ref isRendering, 1) == 1) return;
        // Without a device nothing has to be on time, and tests need every sample.
        if (Mixer.HasDevice) Task.Run(Render);
        else Render();
    }

    void Render()
    {
        if (synth == null || playedFrames > readyFrames)
        {
            Volatile.Write(ref readyFrames, playedFrames / Part.ControlPeriod * Part.ControlPeriod);
            synth = definition.CreateSynth(readyFrames);
        }
        for (; readyFrames - Volatile.Read(ref playedFrames) <= MaxFramesAhead - Part.ControlPeriod; Volatile.Write(ref readyFrames, readyFrames + Part.ControlPeriod))
            synth.RenderStep(Samples, channels, (int)(readyFrames % Size));
        Volatile.Write(ref isRendering, 0);
    }
}
