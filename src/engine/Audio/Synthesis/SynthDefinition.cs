namespace Engine;

/// <summary>The parts of a synthesised sound, and how to render them.</summary>
sealed class SynthDefinition(Group whole, int rate, double loop)
{
    public int Frames { get; } = (int)Math.Round(whole.length * rate / Part.ControlPeriod) * Part.ControlPeriod;

    public bool IsLoop => loop > 0;

    public Synth Start(long frame = 0) => new((Group)whole.Copy(), rate, Frames, loop > 0, frame);

    /// <summary>Renders all samples and reports how many frames are ready.</summary>
    public void Render(float[] samples, int channels, Action<int> ready)
    {
        var performance = Start();
        for (int at = 0; at < Frames; at += Part.ControlPeriod)
        {
            performance.Next(samples, channels, at);
            if (at % (Part.ControlPeriod * 64) == 0) ready(at + Part.ControlPeriod);
        }
        ready(Frames);
    }
}

/// <summary>Renders a synthesised sound step by step, starting at any frame, loop after loop.</summary>
sealed class Synth
{
    // In seconds. This much is rendered in advance, so that echoes and long notes from before are present when rendering starts in the middle or within a loop.
    const double LeadIn = 6;

    readonly Group whole;
    readonly int rate, frames;
    readonly float[] left = new float[Part.ControlPeriod], right = new float[Part.ControlPeriod];
    long next;

    public Synth(Group whole, int rate, int frames, bool loops, long frame)
    {
        (this.whole, this.rate, this.frames) = (whole, rate, frames);
        next = frame - Math.Min((int)(LeadIn * rate) / Part.ControlPeriod * Part.ControlPeriod, loops ? frames : frame);
        while (next < frame) Play();
    }

    /// <summary>Renders the next step into an array, from frame <paramref name="at"/> on.</summary>
    public void Next(float[] samples, int channels, int at)
    {
        Play();
        for (int i = 0; i < Part.ControlPeriod; i++)
        {
            if (channels == 1) samples[at + i] = (left[i] + right[i]) / 2;
            else (samples[(at + i) * 2], samples[(at + i) * 2 + 1]) = (left[i], right[i]);
        }
    }

    void Play()
    {
        Array.Clear(left);
        Array.Clear(right);
        whole.Add(left, right, (next + frames) % frames / (double)rate);
        next += Part.ControlPeriod;
    }
}
