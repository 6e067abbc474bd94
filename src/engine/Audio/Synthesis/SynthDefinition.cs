namespace Engine;

/// <summary>How a described sound comes into being.</summary>
sealed class SynthDefinition(Group whole, int rate, double loop)
{
    public int Frames { get; } = (int)Math.Round(whole.length * rate / Part.ControlPeriod) * Part.ControlPeriod;

    public bool IsLoop => loop > 0;

    public Synth Start(long frame = 0) => new((Group)whole.Copy(), rate, Frames, loop > 0, frame);

    /// <summary>Fills the samples from the beginning on, and tells how far it has come.</summary>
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

/// <summary>A described sound from any moment on, round after round.</summary>
sealed class Synth
{
    // Echoes and long tails of what came before are there when it begins in the middle, or with a loop.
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

    /// <summary>Writes its next few samples to a place of this array.</summary>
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
