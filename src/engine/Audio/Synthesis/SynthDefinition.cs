namespace Engine;

/// <summary>The parts of a synthesised sound, and how to render them.</summary>
sealed class SynthDefinition(PartGroup root, int rate, double loop)
{
    public int Frames { get; } = (int)Math.Round(root.Length * rate / Part.ControlPeriod) * Part.ControlPeriod;

    public bool IsLoop => loop > 0;

    public Synth CreateSynth(long startFrame = 0) => new((PartGroup)root.Copy(), rate, Frames, loop > 0, startFrame);

    /// <summary>Renders all samples and reports how many frames are ready.</summary>
    public void Render(float[] samples, int channels, Action<int> reportReadyFrames)
    {
        var synth = CreateSynth();
        for (int frame = 0; frame < Frames; frame += Part.ControlPeriod)
        {
            synth.RenderStep(samples, channels, frame);
            if (frame % (Part.ControlPeriod * 64) == 0) reportReadyFrames(frame + Part.ControlPeriod);
        }
        reportReadyFrames(Frames);
    }
}

/// <summary>Renders a synthesised sound step by step, starting at any frame, loop after loop.</summary>
sealed class Synth
{
    /// <summary>In seconds. Up to this much is rendered in advance, so that echoes and long notes from before are present when rendering starts in the middle, or when the sound is a loop.</summary>
    const double LeadIn = 6;

    readonly PartGroup root;
    readonly int rate, frameCount;
    readonly float[] left = new float[Part.ControlPeriod], right = new float[Part.ControlPeriod];
    long nextFrame;

    public Synth(PartGroup root, int rate, int frameCount, bool loops, long startFrame)
    {
        (this.root, this.rate, this.frameCount) = (root, rate, frameCount);
        nextFrame = startFrame - Math.Min((int)(LeadIn * rate) / Part.ControlPeriod * Part.ControlPeriod, loops ? frameCount : startFrame);
        while (nextFrame < startFrame) Advance();
    }

    /// <summary>Renders the next step into an array, from frame <paramref name="frame"/> on.</summary>
    public void RenderStep(float[] samples, int channels, int frame)
    {
        Advance();
        for (int i = 0; i < Part.ControlPeriod; i++)
        {
            if (channels == 1) samples[frame + i] = (left[i] + right[i]) / 2;
            else (samples[(frame + i) * 2], samples[(frame + i) * 2 + 1]) = (left[i], right[i]);
        }
    }

    void Advance()
    {
        Array.Clear(left);
        Array.Clear(right);
        root.Add(left, right, (nextFrame + frameCount) % frameCount / (double)rate);
        nextFrame += Part.ControlPeriod;
    }
}
