namespace Engine;

/// <summary>A plucked string, by Karplus-Strong synthesis: a waveform circulates in a delay line and fades with each round, high frequencies first.</summary>
sealed class Pluck : Part
{
    /// <summary>The sound of an instrument.</summary>
    /// <param name="Ring">Seconds in which A3 fades by 60 dB.</param>
    /// <param name="Bright">Seconds in which 3000 Hz fades by 60 dB.</param>
    /// <param name="Place">Where the string is plucked, as a fraction of its length.</param>
    /// <param name="Pick">Highest frequency that the finger or pick excites, in Hz.</param>
    /// <param name="Wood">Resonance of the body, in Hz.</param>
    /// <param name="Answer">Level of that resonance.</param>
    /// <param name="Nail">Level of the noise that the finger makes.</param>
    /// <param name="Strings">Number of strings for each note.</param>
    /// <param name="Slide">Semitones below the note from which it slides up; 0 for none.</param>
    readonly record struct Instrument(float Ring, float Bright, float Place, float Pick, float Wood, float Answer, float Nail, int Strings = 1, float Slide = 0);

    static readonly Dictionary<string, Instrument> instruments = new()
    {
        ["banjo"] = new(1.3f, 0.24f, 0.09f, 8000, 620, 1, 0.35f),
        ["guitar"] = new(3.4f, 0.45f, 0.16f, 4200, 210, 0.5f, 0.12f),
        ["slide"] = new(4, 0.7f, 0.13f, 4200, 330, 0.5f, 0.08f, Slide: 1.7f),
        ["mandolin"] = new(1.6f, 0.3f, 0.11f, 7000, 520, 0.6f, 0.2f, 2),
        ["bass"] = new(2.4f, 0.16f, 0.2f, 1600, 105, 0.3f, 0.3f),
        ["harp"] = new(4.2f, 0.7f, 0.38f, 2400, 300, 0.3f, 0.05f),
    };
    /// <summary>Frequency of A3 in Hz, for which <see cref="Instrument.Ring"/> is given.</summary>
    const float Reference = 220;
    /// <summary>Frequency in Hz for which <see cref="Instrument.Bright"/> is given.</summary>
    const float High = 3000;
    /// <summary>Relative detuning between the strings of a note.</summary>
    const float Apart = 0.0007f;
    /// <summary>RMS level of a string that has just been plucked.</summary>
    const float Loudness = 0.45f;
    /// <summary>Time constant of the finger's noise, in seconds.</summary>
    const float NailSeconds = 0.006f;

    /// <summary>Time constant of the slide to a note, in seconds.</summary>
    const float Finding = 0.045f;
    /// <summary>Seconds before the vibrato begins, and again until it has reached its full depth.</summary>
    const float Steady = 0.3f;
    /// <summary>Cycles of the vibrato per second.</summary>
    const float Pace = 5.3f;
    /// <summary>Depth of the vibrato in semitones.</summary>
    const float Vibrato = 0.25f;

    /// <summary>The delay line of one string.</summary>
    sealed class Wire
    {
        public float[] line;
        public int here;
        public float filtered, delay;
    }

    public static IEnumerable<string> Known => instruments.Keys;
    readonly Instrument instrument;
    readonly int seed;
    public Automation pitch;
    float tuning = 1, loopGain, damping, phaseDelay;
    Wire[] wires;
    StateVariableFilter wood, nail;
    int index;

    public Pluck(string like, int seed) => (instrument, this.seed) = (instruments[like], seed);

    /// <summary>Seconds in which this note fades by 60 dB. Low notes ring longer.</summary>
    float Ring => instrument.Ring * MathF.Pow(Reference / pitch.At(0, 1), 0.4f);

    /// <summary>Whether all notes are played on one string with a slide, so that each of them ends where the next one begins.</summary>
    bool Slides => instrument.Slide > 0;

    public override void TakeUsualEnvelope(float room)
    {
        if (Slides && hold + fall == 0) (hold, fall) = (room, 0.5f);
        if (fall == 0) fade = 0.1f;
    }

    public override double? UsualLength => fall == 0 ? Ring * 0.85f : base.UsualLength;

    public override void Tune(float factor) => tuning *= factor;

    protected override void Begin()
    {
        float hertz = pitch.At(0, length) * tuning;
        index = 0;
        // The waveform does not start at zero and would click.
        lastVolume = 0;
        wood = nail = default;
        // The gain for each round, at the fundamental. The filter damps high frequencies more.
        loopGain = MathF.Pow(10, -3 / (hertz * Ring));
        float share = MathF.Pow(10, -6 / hertz * (1 / instrument.Bright - 1 / Ring)), turns = MathF.Cos(MathF.Tau * MathF.Min(High / rate, 0.4f));
        float one = 1 - share, other = 1 - share * turns;
        damping = one < 1e-4f ? 0 : (other - MathF.Sqrt(MathF.Max(other * other - one * one, 0))) / one;
        float turn = MathF.Tau * hertz / rate;
        loopGain = MathF.Min(loopGain * MathF.Sqrt(1 + damping * damping - 2 * damping * MathF.Cos(turn)) / (1 - damping), 0.9998f);
        phaseDelay = MathF.Atan2(damping * MathF.Sin(turn), 1 - damping * MathF.Cos(turn)) / turn;

        wires = new Wire[instrument.Strings];
        for (int w = 0; w < wires.Length; w++) wires[w] = Pull(rate / hertz);
    }

    /// <summary>Creates a string that has just been plucked. The finger softens the waveform, and its position varies from note to note.</summary>
    Wire Pull(float round)
    {
        int size = 64;
        while (size < round * 1.7f + 8) size *= 2;
        var line = new float[size];
        int count = (int)MathF.Ceiling(round) + 3;
        float at = round * instrument.Place * (0.85f + 0.3f * SeededRandom.Roll(seed, -1)), soft = 1 - MathF.Exp(-MathF.Tau * instrument.Pick / rate), last = 0, before = 0, power = 0;
        for (int turn = 0; turn < 2; turn++)
            for (int i = 0; i < count; i++)
            {
                last += ((i % round < at ? 1 - at / round : -at / round) - last) * soft;
                before += (last - before) * soft;
                line[i] = before;
            }
        for (int i = 0; i < count; i++) power += line[i] * line[i];
        float factor = Loudness / MathF.Sqrt(power / count + 1e-9f);
        for (int i = 0; i < count; i++) line[i] *= factor;
        return new Wire { line = line, here = count };
    }

    protected override void End() => wires = null;

    protected override void Fill(double time)
    {
        Array.Clear(left);
        float hertz = pitch.At(time, length) * tuning;
        if (Slides)
        {
            float now = (float)time, trembling = Math.Clamp((now - Steady) / Steady, 0, 1) * Vibrato * MathF.Sin((now * Pace * (0.9f + 0.2f * SeededRandom.Roll(seed, -2)) + SeededRandom.Roll(seed, -3)) * MathF.Tau);
            hertz *= MathF.Pow(2, (trembling - instrument.Slide * MathF.Exp(-now / Finding)) / 12);
        }
        for (int w = 0; w < wires.Length; w++)
        {
            var wire = wires[w];
            float[] line = wire.line;
            int mask = line.Length - 1;
            float wanted = Math.Clamp(rate / (hertz * (1 + w * Apart)) - phaseDelay, 3, line.Length - 4), from = wire.delay == 0 ? wanted : wire.delay, step = (wanted - from) / ControlPeriod;
            for (int i = 0; i < ControlPeriod; i++)
            {
                from += step;
                int whole = (int)from;
                float part = from - whole, a = line[(wire.here - whole + 1) & mask], b = line[(wire.here - whole) & mask], c = line[(wire.here - whole - 1) & mask], d = line[(wire.here - whole - 2) & mask];
                // Cubic interpolation between samples: linear interpolation would make some notes duller than others.
                float now = b + part * (c - a / 3 - b / 2 - d / 6 + part * ((a + c) / 2 - b + part * ((b - c) / 2 + (d - a) / 6)));
                wire.filtered = now + (wire.filtered - now) * damping;
                line[wire.here] = wire.filtered * loopGain;
                wire.here = (wire.here + 1) & mask;
                left[i] += now;
            }
            wire.delay = wanted;
        }
        var answer = new Coefficients(instrument.Wood, 2, rate);
        float scratch = time < NailSeconds * 6 ? instrument.Nail * MathF.Exp((float)-time / NailSeconds) : 0;
        var pick = new Coefficients(instrument.Pick * 0.6f, 0.8f, rate);
        for (int i = 0; i < ControlPeriod; i++)
        {
            float sound = left[i] / wires.Length;
            if (scratch > 0)
            {
                nail.Next((SeededRandom.Roll(seed, index++) * 2 - 1) * scratch, pick);
                sound += nail.band;
            }
            wood.Next(sound, answer);
            left[i] = sound + wood.band * 0.5f * instrument.Answer;
        }
    }
}
