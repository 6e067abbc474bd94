namespace Engine;

/// <summary>How a described sound comes into being.</summary>
sealed class Recipe(Group whole, int rate, double loop)
{
    // Echoes and long tails of the last round are there when a loop begins.
    const double LeadIn = 6;

    public int Moments { get; } = (int)Math.Round(whole.length * rate / Part.Tick) * Part.Tick;

    /// <summary>Fills the samples from the beginning on, and tells how far it has come.</summary>
    public void Make(float[] samples, int channels, Action<int> ready)
    {
        float[] left = new float[Part.Tick], right = new float[Part.Tick];
        int first = loop > 0 ? -Math.Min((int)(LeadIn * rate) / Part.Tick * Part.Tick, Moments) : 0;
        for (int at = first; at < Moments; at += Part.Tick)
        {
            Array.Clear(left);
            Array.Clear(right);
            whole.Add(left, right, at / (double)rate);
            if (at < 0) continue;
            for (int i = 0; i < Part.Tick; i++)
            {
                if (channels == 1) samples[at + i] = (left[i] + right[i]) / 2;
                else (samples[(at + i) * 2], samples[(at + i) * 2 + 1]) = (left[i], right[i]);
            }
            if (at % (Part.Tick * 64) == 0) ready(at + Part.Tick);
        }
        ready(Moments);
    }
}
