namespace Engine;

/// <summary>An oscillator with a fixed set of overtones. Several voices are slightly detuned and spread between left and right.</summary>
class Tone : Part
{
    /// <summary>Samples in a cycle of the waveform.</summary>
    const int CycleLength = 2048;
    static readonly Dictionary<string, float[]> waves = [];

    public Automation Pitch;
    /// <summary>Amplitude of each harmonic, beginning with the fundamental.</summary>
    public float[] Overtones = [1];
    /// <summary>Number of voices that play the same note.</summary>
    public int VoiceCount = 1;
    /// <summary>How far the lowest and the highest voice are from the note, in cents (hundredths of a semitone).</summary>
    public float DetuneCents = 8;

    /// <summary>Frequency factor for the whole part.</summary>
    public float Tuning = 1;

    float[] wave;
    double[] phases, ratios;

    protected override bool IsStereo => VoiceCount > 1;

    public override void Transpose(float factor) => Tuning *= factor;

    protected override void Begin()
    {
        wave = GetWave(Overtones);
        phases = Enumerable.Range(0, VoiceCount).Select(i => i * 0.37 % 1).ToArray();
        ratios = Enumerable.Range(0, VoiceCount).Select(i => Tuning * Math.Pow(2, GetPanning(i) * DetuneCents / 1200)).ToArray();
        if (IsEndless) FitLoop();
    }

    /// <summary>Fits a whole number of cycles into the loop, so that its end continues into its start.</summary>
    void FitLoop()
    {
        double cycles = 0, stepSeconds = ControlPeriod / (double)Rate;
        for (double time = 0; time < Loop - stepSeconds / 2; time += stepSeconds) cycles += Pitch.Evaluate(time, Length) * stepSeconds;
        for (int v = 0; v < VoiceCount; v++) ratios[v] = Math.Max(Math.Round(cycles * ratios[v]), 1) / cycles;
    }

    protected virtual float GetFrequency(double time) => Pitch.Evaluate(time, Length);

    /// <summary>Returns the frequency factor of a voice at a time.</summary>
    protected virtual double GetDetuning(int voice, double time) => 1;

    /// <summary>Returns the position of a voice, from -1 (left) to 1 (right).</summary>
    float GetPanning(int voice) => VoiceCount == 1 ? 0 : voice / (VoiceCount - 1f) * 2 - 1;

    protected override void Fill(double time)
    {
        if (VoiceCount > 1)
        {
            Array.Clear(left);
            Array.Clear(right);
        }
        float hertz = GetFrequency(time);
        for (int v = 0; v < VoiceCount; v++)
        {
            float panning = GetPanning(v);
            double step = hertz * ratios[v] * GetDetuning(v, time) / Rate;
            double phase = phases[v];
            for (int i = 0; i < ControlPeriod; i++)
            {
                double position = phase * CycleLength;
                int index = (int)position;
                float sample = wave[index] + (wave[index + 1] - wave[index]) * (float)(position - index);
                phase += step;
                if (phase >= 1) phase -= (int)phase;
                if (VoiceCount == 1)
                {
                    left[i] = sample;
                    continue;
                }
                left[i] += sample * (0.5f - panning * 0.4f) * 2 / VoiceCount;
                right[i] += sample * (0.5f + panning * 0.4f) * 2 / VoiceCount;
            }
            phases[v] = phase;
        }
    }

    /// <summary>Returns one cycle, and two more samples for interpolation.</summary>
    internal static float[] GetWave(float[] overtones)
    {
        string key = string.Join(' ', overtones);
        lock (waves)
        {
            if (waves.TryGetValue(key, out float[] wave)) return wave;
            wave = new float[CycleLength + 2];
            for (int i = 0; i < wave.Length; i++)
                for (int n = 0; n < overtones.Length; n++) wave[i] += overtones[n] * MathF.Sin(i * (n + 1) % CycleLength * MathF.Tau / CycleLength);
            float peak = wave.Max(MathF.Abs);
            for (int i = 0; i < wave.Length; i++) wave[i] /= peak;
            return waves[key] = wave;
        }
    }
}
