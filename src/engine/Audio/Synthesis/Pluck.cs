namespace Engine;

/// <summary>A plucked string, by Karplus-Strong synthesis: a waveform circulates in a delay line and fades with each round, high frequencies first.</summary>
sealed class Pluck : Part
{
    /// <summary>The sound of an instrument.</summary>
    /// <param name="Decay">Seconds in which A3 fades by 60 dB.</param>
    /// <param name="HighDecay">Seconds in which 3000 Hz fades by 60 dB.</param>
    /// <param name="PluckPosition">Where the string is plucked, as a fraction of its length.</param>
    /// <param name="PickCutoff">Highest frequency that the finger or pick excites, in Hz.</param>
    /// <param name="BodyFrequency">Resonance of the body, in Hz.</param>
    /// <param name="BodyLevel">Level of that resonance.</param>
    /// <param name="PickNoise">Level of the noise that the finger makes.</param>
    /// <param name="Strings">Number of strings for each note.</param>
    /// <param name="Slide">Semitones below the note from which it slides up; 0 for none.</param>
    readonly record struct Instrument(float Decay, float HighDecay, float PluckPosition, float PickCutoff, float BodyFrequency, float BodyLevel, float PickNoise, int Strings = 1, float Slide = 0);

    static readonly Dictionary<string, Instrument> instruments = new()
    {
        ["banjo"] = new(1.3f, 0.24f, 0.09f, 8000, 620, 1, 0.35f),
        ["guitar"] = new(3.4f, 0.45f, 0.16f, 4200, 210, 0.5f, 0.12f),
        ["slide"] = new(4, 0.7f, 0.13f, 4200, 330, 0.5f, 0.08f, Slide: 1.7f),
        ["mandolin"] = new(1.6f, 0.3f, 0.11f, 7000, 520, 0.6f, 0.2f, 2),
        ["bass"] = new(2.4f, 0.16f, 0.2f, 1600, 105, 0.3f, 0.3f),
        ["harp"] = new(4.2f, 0.7f, 0.38f, 2400, 300, 0.3f, 0.05f),
    };
    /// <summary>Frequency of A3 in Hz, for which <see cref="Instrument.Decay"/> is given.</summary>
    const float ReferencePitch = 220;
    /// <summary>Frequency in Hz for which <see cref="Instrument.HighDecay"/> is given.</summary>
    const float HighFrequency = 3000;
    /// <summary>Relative detuning between the strings of a note.</summary>
    const float StringDetune = 0.0007f;
    /// <summary>RMS level of a string that has just been plucked.</summary>
    const float Loudness = 0.45f;
    /// <summary>Time constant of the finger's noise, in seconds.</summary>
    const float PickNoiseTime = 0.006f;

    /// <summary>Time constant of the slide to a note, in seconds.</summary>
    const float SlideTime = 0.045f;
    /// <summary>Seconds before the vibrato begins, and again until it has reached its full depth.</summary>
    const float VibratoDelay = 0.3f;
    /// <summary>Average cycles of the vibrato per second.</summary>
    const float VibratoRate = 5.3f;
    /// <summary>Depth of the vibrato in semitones.</summary>
    const float VibratoDepth = 0.25f;

    /// <summary>The delay line of one string.</summary>
    sealed class PluckedString
    {
        public float[] Samples;
        public int Position;
        public float Filtered, Delay;
    }

    public static IEnumerable<string> InstrumentNames => instruments.Keys;
    readonly Instrument instrument;
    readonly int seed;
    public Automation Pitch;
    float tuning = 1, loopGain, damping, phaseDelay;
    PluckedString[] strings;
    StateVariableFilter body, pickNoise;
    int noiseIndex;

    public Pluck(string name, int seed) => (instrument, this.seed) = (instruments[name], seed);

    /// <summary>Seconds in which this note fades by 60 dB. Low notes ring longer.</summary>
    float NoteDecay => instrument.Decay * MathF.Pow(ReferencePitch / Pitch.Evaluate(0, 1), 0.4f);

    /// <summary>Whether all notes are played on one string with a slide, so that each of them fades when the next one begins.</summary>
    bool UsesSlide => instrument.Slide > 0;

    public override void SetDefaultEnvelope(float duration)
    {
        if (UsesSlide && Hold + Decay == 0) (Hold, Decay) = (duration, 0.5f);
        if (Decay == 0) FadeOut = 0.1f;
    }

    public override double? DefaultLength => Decay == 0 ? NoteDecay * 0.85f : base.DefaultLength;

    public override void Transpose(float factor) => tuning *= factor;

    protected override void Begin()
    {
        float hertz = Pitch.Evaluate(0, Length) * tuning;
        noiseIndex = 0;
        // The waveform does not start at zero and would click.
        lastVolume = 0;
        body = pickNoise = default;
        // The gain for each round, at the fundamental. The filter damps high frequencies more.
        loopGain = MathF.Pow(10, -3 / (hertz * NoteDecay));
        float highGain = MathF.Pow(10, -6 / hertz * (1 / instrument.HighDecay - 1 / NoteDecay)), highCosine = MathF.Cos(MathF.Tau * MathF.Min(HighFrequency / Rate, 0.4f));
        float quadratic = 1 - highGain, linear = 1 - highGain * highCosine;
        damping = quadratic < 1e-4f ? 0 : (linear - MathF.Sqrt(MathF.Max(linear * linear - quadratic * quadratic, 0))) / quadratic;
        float radians = MathF.Tau * hertz / Rate;
        loopGain = MathF.Min(loopGain * MathF.Sqrt(1 + damping * damping - 2 * damping * MathF.Cos(radians)) / (1 - damping), 0.9998f);
        phaseDelay = MathF.Atan2(damping * MathF.Sin(radians), 1 - damping * MathF.Cos(radians)) / radians;

        strings = new PluckedString[instrument.Strings];
        for (int w = 0; w < strings.Length; w++) strings[w] = CreateString(Rate / hertz);
    }

    /// <summary>Creates a string that has just been plucked. The finger softens the waveform, and its position varies from note to note.</summary>
    PluckedString CreateString(float period)
    {
        int size = 64;
        while (size < period * 1.7f + 8) size *= 2;
        var line = new float[size];
        int count = (int)MathF.Ceiling(period) + 3;
        float pluckPosition = period * instrument.PluckPosition * (0.85f + 0.3f * SeededRandom.Roll(seed, -1)), smoothing = 1 - MathF.Exp(-MathF.Tau * instrument.PickCutoff / Rate), smoothed = 0, smoothedTwice = 0, power = 0;
        for (int pass = 0; pass < 2; pass++)
            for (int i = 0; i < count; i++)
            {
                smoothed += ((i % period < pluckPosition ? 1 - pluckPosition / period : -pluckPosition / period) - smoothed) * smoothing;
                smoothedTwice += (smoothed - smoothedTwice) * smoothing;
                line[i] = smoothedTwice;
            }
        for (int i = 0; i < count; i++) power += line[i] * line[i];
        float factor = Loudness / MathF.Sqrt(power / count + 1e-9f);
        for (int i = 0; i < count; i++) line[i] *= factor;
        return new PluckedString { Samples = line, Position = count };
    }

    protected override void End() => strings = null;

    protected override void Fill(double time)
    {
        Array.Clear(left);
        float hertz = Pitch.Evaluate(time, Length) * tuning;
        if (UsesSlide)
        {
            float currentTime = (float)time, vibrato = Math.Clamp((currentTime - VibratoDelay) / VibratoDelay, 0, 1) * VibratoDepth * MathF.Sin((currentTime * VibratoRate * (0.9f + 0.2f * SeededRandom.Roll(seed, -2)) + SeededRandom.Roll(seed, -3)) * MathF.Tau);
            hertz *= MathF.Pow(2, (vibrato - instrument.Slide * MathF.Exp(-currentTime / SlideTime)) / 12);
        }
        for (int w = 0; w < strings.Length; w++)
        {
            var pluckedString = strings[w];
            float[] line = pluckedString.Samples;
            int mask = line.Length - 1;
            float targetDelay = Math.Clamp(Rate / (hertz * (1 + w * StringDetune)) - phaseDelay, 3, line.Length - 4), delay = pluckedString.Delay == 0 ? targetDelay : pluckedString.Delay, step = (targetDelay - delay) / ControlPeriod;
            for (int i = 0; i < ControlPeriod; i++)
            {
                delay += step;
                int wholeFrames = (int)delay;
                float fraction = delay - wholeFrames, a = line[(pluckedString.Position - wholeFrames + 1) & mask], b = line[(pluckedString.Position - wholeFrames) & mask], c = line[(pluckedString.Position - wholeFrames - 1) & mask], d = line[(pluckedString.Position - wholeFrames - 2) & mask];
                // Cubic interpolation between samples: linear interpolation would make some notes duller than others.
                float sample = b + fraction * (c - a / 3 - b / 2 - d / 6 + fraction * ((a + c) / 2 - b + fraction * ((b - c) / 2 + (d - a) / 6)));
                pluckedString.Filtered = sample + (pluckedString.Filtered - sample) * damping;
                line[pluckedString.Position] = pluckedString.Filtered * loopGain;
                pluckedString.Position = (pluckedString.Position + 1) & mask;
                left[i] += sample;
            }
            pluckedString.Delay = targetDelay;
        }
        var bodyCoefficients = new FilterCoefficients(instrument.BodyFrequency, 2, Rate);
        float noiseLevel = time < PickNoiseTime * 6 ? instrument.PickNoise * MathF.Exp((float)-time / PickNoiseTime) : 0;
        var pickCoefficients = new FilterCoefficients(instrument.PickCutoff * 0.6f, 0.8f, Rate);
        for (int i = 0; i < ControlPeriod; i++)
        {
            float sample = left[i] / strings.Length;
            if (noiseLevel > 0)
            {
                pickNoise.Process((SeededRandom.Roll(seed, noiseIndex++) * 2 - 1) * noiseLevel, pickCoefficients);
                sample += pickNoise.Band;
            }
            body.Process(sample, bodyCoefficients);
            left[i] = sample + body.Band * 0.5f * instrument.BodyLevel;
        }
    }
}
