namespace Engine;

/// <summary>Bowed strings. Each voice slides up to its note, holds it for a moment, and then begins a vibrato of its own.</summary>
sealed class Bow : Tone
{
    /// <summary>Average depth of the vibrato in semitones.</summary>
    const float VibratoDepth = 0.16f;
    /// <summary>Average cycles of the vibrato per second.</summary>
    const float VibratoRate = 5.6f;
    /// <summary>Approximate number of semitones below the note at which it begins.</summary>
    const float StartDetune = 0.35f;
    /// <summary>Time constant of the slide to the note, in seconds.</summary>
    const float SlideTime = 0.035f;
    /// <summary>Seconds before the vibrato begins.</summary>
    const float VibratoDelay = 0.16f;
    /// <summary>Seconds in which the vibrato then reaches its full depth.</summary>
    const float VibratoRise = 0.4f;
    /// <summary>Level of the bow's noise.</summary>
    const float NoiseLevel = 0.05f;

    /// <summary>Resonances of the body in Hz, and the level of the string's direct sound.</summary>
    static readonly Dictionary<string, (float lowFrequency, float middleFrequency, float highFrequency, float directLevel)> instruments = new()
    {
        ["fiddle"] = (470, 1050, 2700, 0.4f),
        ["viola"] = (350, 850, 2100, 0.42f),
        ["cello"] = (190, 520, 1600, 0.5f),
    };

    public static IEnumerable<string> InstrumentNames => instruments.Keys;
    readonly (float lowFrequency, float middleFrequency, float highFrequency, float directLevel) body;
    readonly int seed;
    StateVariableFilter lowLeft, lowRight, middleLeft, middleRight, highLeft, highRight;
    int noiseIndex;

    public Bow(string name, int seed)
    {
        (body, this.seed) = (instruments[name], seed);
        Overtones = [.. Enumerable.Range(1, 16).Select(n => MathF.Pow(n, -1.1f))];
    }

    public override void SetDefaultEnvelope(float duration)
    {
        if (Attack + Hold + Decay == 0) (Attack, Hold, Decay) = (0.07f, MathF.Max(duration - 0.09f, 0.05f), 0.3f);
    }

    protected override void Begin()
    {
        base.Begin();
        lowLeft = lowRight = middleLeft = middleRight = highLeft = highRight = default;
        noiseIndex = 0;
    }

    protected override double GetDetuning(int voice, double time)
    {
        float Roll(int n) => SeededRandom.Roll(seed + voice * 31, n);
        float currentTime = (float)time, vibrato = Math.Clamp((currentTime - VibratoDelay) / VibratoRise, 0, 1);
        float vibratoOffset = vibrato * VibratoDepth * (0.7f + 0.6f * Roll(1)) * MathF.Sin((currentTime * VibratoRate * (0.88f + 0.24f * Roll(2)) + Roll(3)) * MathF.Tau);
        // For fractions of a semitone, the frequency changes by 5.776 % per semitone: the natural logarithm of 2, divided by 12.
        return 1 + (vibratoOffset - StartDetune * (0.4f + Roll(4)) * MathF.Exp(-currentTime / SlideTime)) * 0.05776f;
    }

    protected override void Fill(double time)
    {
        base.Fill(time);
        FilterCoefficients low = new(body.lowFrequency, 1.6f, Rate), middle = new(body.middleFrequency, 1.6f, Rate), high = new(body.highFrequency, 1.2f, Rate);
        // The noise of the bow is loudest at the start of a note.
        float noiseLevel = NoiseLevel * (0.25f + 2 * MathF.Exp(-(float)time / 0.05f));
        for (int i = 0; i < ControlPeriod; i++)
        {
            float noise = (SeededRandom.Roll(seed, noiseIndex++) * 2 - 1) * noiseLevel;
            left[i] = Resonate(left[i] + noise, ref lowLeft, ref middleLeft, ref highLeft, low, middle, high);
            if (IsStereo) right[i] = Resonate(right[i] + noise, ref lowRight, ref middleRight, ref highRight, low, middle, high);
        }
    }

    float Resonate(float sample, ref StateVariableFilter a, ref StateVariableFilter b, ref StateVariableFilter c, in FilterCoefficients low, in FilterCoefficients middle, in FilterCoefficients high)
    {
        a.Process(sample, low);
        b.Process(sample, middle);
        c.Process(sample, high);
        return (sample * body.directLevel + (a.Band + b.Band) * 0.35f + c.Band * 0.5f) * 0.65f;
    }
}
