namespace Engine;

/// <summary>Bowed strings. Each voice slides up to its note, holds it for a moment, and then begins a vibrato of its own.</summary>
sealed class Bow : Tone
{
    /// <summary>Depth of the vibrato in semitones.</summary>
    const float Vibrato = 0.16f;
    /// <summary>Cycles of the vibrato per second.</summary>
    const float Pace = 5.6f;
    /// <summary>Semitones below the note at which it begins.</summary>
    const float Below = 0.35f;
    /// <summary>Time constant of the slide to the note, in seconds.</summary>
    const float Finding = 0.035f;
    /// <summary>Seconds before the vibrato begins.</summary>
    const float Steady = 0.16f;
    /// <summary>Seconds in which the vibrato then reaches its full depth.</summary>
    const float Trembling = 0.4f;
    const float Hair = 0.05f;

    /// <summary>Resonances of the body in Hz, and the level of the string's direct sound.</summary>
    static readonly Dictionary<string, (float low, float middle, float high, float plain)> instruments = new()
    {
        ["fiddle"] = (470, 1050, 2700, 0.4f),
        ["viola"] = (350, 850, 2100, 0.42f),
        ["cello"] = (190, 520, 1600, 0.5f),
    };

    public static IEnumerable<string> Known => instruments.Keys;
    readonly (float low, float middle, float high, float plain) wood;
    readonly int seed;
    StateVariableFilter lowLeft, lowRight, middleLeft, middleRight, highLeft, highRight;
    int index;

    public Bow(string like, int seed)
    {
        (wood, this.seed) = (instruments[like], seed);
        overtones = [.. Enumerable.Range(1, 16).Select(n => MathF.Pow(n, -1.1f))];
    }

    public override void TakeUsualEnvelope(float room)
    {
        if (rise + hold + fall == 0) (rise, hold, fall) = (0.07f, MathF.Max(room - 0.09f, 0.05f), 0.3f);
    }

    protected override void Begin()
    {
        base.Begin();
        lowLeft = lowRight = middleLeft = middleRight = highLeft = highRight = default;
        index = 0;
    }

    protected override double Detune(int voice, double time)
    {
        float chance(int n) => SeededRandom.Roll(seed + voice * 31, n);
        float now = (float)time, trembling = Math.Clamp((now - Steady) / Trembling, 0, 1);
        float sway = trembling * Vibrato * (0.7f + 0.6f * chance(1)) * MathF.Sin((now * Pace * (0.88f + 0.24f * chance(2)) + chance(3)) * MathF.Tau);
        return 1 + (sway - Below * (0.4f + chance(4)) * MathF.Exp(-now / Finding)) * 0.05776f;
    }

    protected override void Fill(double time)
    {
        base.Fill(time);
        Coefficients low = new(wood.low, 1.6f, rate), middle = new(wood.middle, 1.6f, rate), high = new(wood.high, 1.2f, rate);
        // The noise of the bow is loudest at the start of a note.
        float hair = Hair * (0.25f + 2 * MathF.Exp(-(float)time / 0.05f));
        for (int i = 0; i < ControlPeriod; i++)
        {
            float air = (SeededRandom.Roll(seed, index++) * 2 - 1) * hair;
            left[i] = Answer(left[i] + air, ref lowLeft, ref middleLeft, ref highLeft, low, middle, high);
            if (IsStereo) right[i] = Answer(right[i] + air, ref lowRight, ref middleRight, ref highRight, low, middle, high);
        }
    }

    float Answer(float sound, ref StateVariableFilter a, ref StateVariableFilter b, ref StateVariableFilter c, in Coefficients low, in Coefficients middle, in Coefficients high)
    {
        a.Next(sound, low);
        b.Next(sound, middle);
        c.Next(sound, high);
        return (sound * wood.plain + (a.band + b.band) * 0.35f + c.band * 0.5f) * 0.65f;
    }
}
