namespace Engine;

/// <summary>A sung word: start and end in seconds, and its line in the lyrics. Translations find the lyrics by <paramref name="tid"/>.</summary>
public readonly record struct SungWord(string verse, string word, float start, float end, int line, string tid = null);

/// <summary>Sings syllables to a melody, by formant synthesis. Pitch and mouth move smoothly, and vibrato begins only after a note has been held for a while.</summary>
sealed class Singer : Part
{
    /// <summary>One sound of speech.</summary>
    /// <param name="First">First formant in Hz.</param>
    /// <param name="Second">Second formant in Hz.</param>
    /// <param name="Third">Third formant in Hz.</param>
    /// <param name="Voice">Level of the voice, 0 to 1.</param>
    /// <param name="Breath">Level of the breath.</param>
    /// <param name="Hiss">Level of the hiss, as in "s".</param>
    /// <param name="HissAt">Frequency of the hiss in Hz.</param>
    /// <param name="Seconds">Duration; 0 for vowels, which fill the rest of the syllable.</param>
    readonly record struct Mouth(float First, float Second, float Third, float Voice, float Breath = 0.02f, float Hiss = 0, float HissAt = 4000, float Seconds = 0);

    const int Overtones = 26, Formants = 5;
    /// <summary>Seconds before its beat at which the voice moves to a note.</summary>
    const float Ahead = 0.05f;
    /// <summary>Time constant of the pitch, in seconds.</summary>
    const float Glide = 0.022f;
    /// <summary>Time constant of the mouth, in seconds.</summary>
    const float Slur = 0.02f;
    /// <summary>Time constant with which the voice fades after a syllable, in seconds.</summary>
    const float Release = 0.07f;
    /// <summary>Seconds before the vibrato begins.</summary>
    const float Steady = 0.34f;
    /// <summary>Seconds in which the vibrato then reaches its full depth.</summary>
    const float Trembling = 0.6f;
    /// <summary>Depth of the vibrato in semitones.</summary>
    const float Vibrato = 0.3f;
    /// <summary>Cycles of the vibrato per second.</summary>
    const float VibratoPace = 5.2f;
    /// <summary>Semitones below the first note at which the voice begins.</summary>
    const float Scoop = 0.9f;
    /// <summary>In seconds. After this time a new phrase begins, because no breath lasts longer.</summary>
    const float Longest = 7;
    /// <summary>Strength of the dynamics within a phrase, in decibels.</summary>
    const float Swell = 4;

    static readonly Dictionary<char, Mouth> mouths = new()
    {
        // Vowels as in: see, sit, bed, they, cat, father, lot, door, put, soon, cup, the, bird.
        ['i'] = new(330, 2500, 3100, 1), ['I'] = new(430, 2150, 2950, 1), ['E'] = new(600, 1950, 2850, 1), ['e'] = new(490, 2050, 2900, 1), ['A'] = new(800, 1700, 2750, 1),
        ['a'] = new(800, 1180, 2750, 1), ['O'] = new(680, 1020, 2700, 1), ['o'] = new(520, 850, 2650, 1), ['U'] = new(450, 1080, 2600, 1),
        ['u'] = new(370, 1000, 2550, 1), ['V'] = new(740, 1300, 2750, 1), ['@'] = new(560, 1450, 2700, 0.9f), ['3'] = new(540, 1450, 2400, 1),
        // Voiced consonants: lips or tongue nearly close, and the voice goes on.
        ['m'] = new(270, 1050, 2300, 0.4f, Seconds: 0.07f), ['n'] = new(280, 1500, 2500, 0.4f, Seconds: 0.06f), ['N'] = new(280, 1900, 2600, 0.4f, Seconds: 0.07f),
        ['l'] = new(360, 1150, 2800, 0.6f, Seconds: 0.055f), ['r'] = new(420, 1250, 1800, 0.6f, Seconds: 0.06f), ['w'] = new(330, 720, 2400, 0.55f, Seconds: 0.06f), ['j'] = new(300, 2300, 3000, 0.6f, Seconds: 0.055f),
        ['v'] = new(330, 1200, 2500, 0.4f, 0.02f, 0.006f, 5500, 0.05f), ['z'] = new(320, 1600, 2600, 0.3f, 0.02f, 0.018f, 6500, 0.06f), ['D'] = new(330, 1400, 2600, 0.4f, 0.02f, 0.004f, 6000, 0.04f),
        ['Z'] = new(300, 1700, 2500, 0.3f, 0.02f, 0.014f, 3600, 0.05f),
        ['b'] = new(250, 900, 2300, 0.12f, Seconds: 0.05f), ['d'] = new(260, 1700, 2600, 0.12f, Seconds: 0.045f), ['g'] = new(260, 1900, 2300, 0.12f, Seconds: 0.05f),
        // Voiceless consonants.
        ['s'] = new(400, 1600, 2700, 0, 0, 0.034f, 6500, 0.085f), ['S'] = new(400, 1800, 2600, 0, 0, 0.034f, 3400, 0.085f), ['f'] = new(400, 1200, 2500, 0, 0.01f, 0.012f, 6500, 0.07f),
        ['T'] = new(400, 1400, 2600, 0, 0.01f, 0.01f, 6000, 0.07f), ['h'] = new(600, 1450, 2700, 0, 0.07f, 0, 4000, 0.06f),
        ['p'] = new(350, 900, 2300, 0, 0.015f, 0.004f, 1200, 0.06f), ['t'] = new(350, 1700, 2600, 0, 0.015f, 0.016f, 4600, 0.055f), ['k'] = new(350, 1900, 2300, 0, 0.015f, 0.012f, 2200, 0.06f),
    };
    static readonly Mouth closed = new(500, 1400, 2600, 0, 0);
    /// <summary>The audible breath before a phrase.</summary>
    static readonly Mouth inhaling = new(650, 1500, 2700, 0, 0.022f);

    readonly record struct Note(float Start, float Hertz, float Weight);
    readonly record struct Phoneme(float Start, Mouth Mouth);
    readonly record struct Phrase(float Start, float End);

    readonly List<Note> notes = [];
    readonly List<Phoneme> phonemes = [];
    readonly List<Phrase> phrases = [];
    public int seed;
    /// <summary>Length of the vocal tract: a longer one sounds darker. A man's is 1.15.</summary>
    public float throat = 1;
    /// <summary>Number of people who sing with the same mouth movements, each slightly out of tune.</summary>
    public int people = 1;

    float[] wave;
    float[] strengths;
    int note, phoneme, phrase, index;
    /// <summary>Cycles per second, depth in semitones and phase of the vibrato, different for each singer.</summary>
    float pace, depth, turn;
    double aim, pitch;
    double[] phases, steps;
    Mouth mouth;
    /// <summary>Seconds for which the current note has been held.</summary>
    float stood;
    float gain, effort, dull, sung;
    float[] frequencies, near, far;
    (float share, float last, float before)[] resonators;
    StateVariableFilter hiss;

    public static bool Knows(string sounds) => sounds.All(mouths.ContainsKey) && sounds.Any(IsVowel);
    static bool IsVowel(char sound) => mouths[sound] is { Voice: > 0.8f };

    /// <summary>Adds a syllable on one or several notes. The next syllable ends it if it begins earlier.</summary>
    public void Sing(string sounds, float start, float end, IEnumerable<(float start, float hertz)> on, bool newLine, float weight)
    {
        int vowel = sounds.TakeWhile(s => !IsVowel(s)).Count(), coda = sounds.Length;
        while (!IsVowel(sounds[coda - 1])) coda--;
        float early = sounds[..vowel].Sum(s => mouths[s].Seconds);
        bool begins = phonemes.Count == 0 || phonemes[^1].Mouth == closed && phonemes[^1].Start < start - 0.3f;
        if (begins) phonemes.AddRange([new(start - early - 0.4f, inhaling), new(start - early - 0.09f, closed)]);
        if (begins || newLine || start - phrases[^1].Start > Longest) phrases.Add(new(start, end));
        else phrases[^1] = phrases[^1] with { End = end };
        // The previous syllable ends where the first consonant of this one begins.
        phonemes.RemoveAll(m => m.Start >= start - early);
        float at = start - early;
        foreach (char sound in sounds[..vowel]) Enter(sound, ref at);
        phonemes.Add(new(start, mouths[sounds[vowel]]));
        // The second half of a diphthong, as in "night" and "go", comes late.
        if (coda - vowel > 1) phonemes.Add(new(MathF.Max(start + (end - start) * 0.6f, end - 0.3f), mouths[sounds[coda - 1]]));
        at = end - 0.04f - sounds[coda..].Sum(s => mouths[s].Seconds);
        foreach (char sound in sounds[coda..]) Enter(sound, ref at);
        phonemes.Add(new(end - 0.04f, closed));
        foreach (var (from, hertz) in on) notes.Add(new(from, hertz, weight));
    }

    void Enter(char sound, ref float at)
    {
        phonemes.Add(new(at, mouths[sound]));
        at += mouths[sound].Seconds;
    }

    protected override void Begin()
    {
        strengths ??= [.. Enumerable.Range(1, Overtones).Select(n => 1f / n)];
        wave ??= Tone.Wave(strengths);
        (frequencies, near, far, resonators) = (new float[Formants], new float[Formants], new float[Formants], new (float, float, float)[Formants]);
        (pace, depth, turn) = (VibratoPace * (0.9f + 0.2f * SeededRandom.Roll(seed, -1)), Vibrato * (0.75f + 0.5f * SeededRandom.Roll(seed, -2)), SeededRandom.Roll(seed, -3) * MathF.Tau);
        (phases, steps) = (new double[people], new double[people]);
        for (int i = 0; i < people; i++) phases[i] = SeededRandom.Roll(seed, -10 - i);
        if (people == 1) phases[0] = 0;
        note = phoneme = phrase = index = 0;
        mouth = closed;
        gain = dull = sung = 0;
        pitch = aim = notes.Count == 0 ? 0 : Math.Log2(notes[0].Hertz) - Scoop / 12;
        hiss = default;
    }

    protected override void Fill(double time)
    {
        Array.Clear(left);
        if (notes.Count == 0) return;
        float now = (float)time, tick = ControlPeriod / (float)rate;
        // Time went back, so the sound has started again.
        if (now < sung) Begin();
        sung = now;
        while (phoneme + 1 < phonemes.Count && phonemes[phoneme + 1].Start <= now) phoneme++;
        var wanted = phonemes[phoneme].Start > now ? closed : phonemes[phoneme].Mouth;
        Move(wanted, tick);
        if (mouth.Voice + mouth.Breath + mouth.Hiss < 1e-4f) return;

        double step = Math.Pow(2, Pitch(now, tick)) / rate;
        TuneFormants((float)step * rate, now);
        for (int i = 0; i < people; i++) steps[i] = people == 1 ? step : step * Detune(i, now);
        float each = 1 / MathF.Sqrt(people);
        var coefficients = new Coefficients(mouth.HissAt, 1.6f, rate);
        for (int i = 0; i < ControlPeriod; i++)
        {
            float voice = 0;
            for (int p = 0; p < phases.Length; p++)
            {
                double place = phases[p] * (wave.Length - 2);
                int here = (int)place;
                voice += wave[here] + (wave[here + 1] - wave[here]) * (float)(place - here);
                phases[p] += steps[p];
                if (phases[p] >= 1) phases[p]--;
            }
            voice *= each;
            // A louder voice sounds brighter.
            dull += (voice - dull) * 0.2f;
            voice += (voice - dull) * effort;
            float air = SeededRandom.Roll(seed, index++) * 2 - 1;
            // The breath comes in pulses while the voice sounds.
            float sound = voice * mouth.Voice * gain + air * mouth.Breath * (1 - 0.5f * mouth.Voice * (float)phases[0]) * 0.5f;
            for (int r = 0; r < Formants; r++)
            {
                var (share, last, before) = resonators[r];
                sound = share * sound + last * near[r] + before * far[r];
                far[r] = near[r];
                near[r] = sound;
            }
            hiss.Next(air * mouth.Hiss, coefficients);
            left[i] = sound + hiss.band;
        }
    }

    /// <summary>Moves the mouth towards a sound of speech: lips and tongue are quick, but never jump.</summary>
    void Move(Mouth wanted, float tick)
    {
        float way = 1 - MathF.Exp(-tick / Slur), fade = wanted == closed ? 1 - MathF.Exp(-tick / Release) : 1 - MathF.Exp(-tick / (Slur * 0.8f));
        float to(float from, float goal) => from + (goal - from) * way;
        mouth = new(to(mouth.First, wanted.First), to(mouth.Second, wanted.Second), to(mouth.Third, wanted.Third),
            mouth.Voice + (wanted.Voice - mouth.Voice) * fade, mouth.Breath + (wanted.Breath - mouth.Breath) * fade, to(mouth.Hiss, wanted.Hiss), wanted.Hiss > 0 ? wanted.HissAt : mouth.HissAt);
    }

    /// <summary>Returns the binary logarithm of the pitch in Hz.</summary>
    double Pitch(float now, float tick)
    {
        while (note + 1 < notes.Count && notes[note + 1].Start - Ahead <= now) note++;
        double way = 1 - Math.Exp(-tick / Glide);
        aim += (Math.Log2(notes[note].Hertz) - aim) * way;
        pitch += (aim - pitch) * way;
        stood = now - notes[note].Start;
        float trembling = Math.Clamp((stood - Steady) / Trembling, 0, 1);
        float drift = MathF.Sin(now * 2.1f + turn * 3) * 0.03f + MathF.Sin(now * 5.7f + turn * 5) * 0.02f;
        return pitch + (trembling * trembling * depth * MathF.Sin(now * pace * MathF.Tau + turn) + drift) / 12;
    }

    /// <summary>Frequency factor of one of several people: up to 1 % off the common pitch, with a slight drift.</summary>
    float Detune(int who, float now)
    {
        float own = SeededRandom.Roll(seed, -50 - who);
        return 1 + (own * 2 - 1) * 0.01f + 0.004f * MathF.Sin(now * (2 + 4 * own) + own * 99) + 0.002f * MathF.Sin(now * (27 + 7 * own) + own * 55);
    }

    /// <summary>Sets the resonators for the current mouth and pitch, and the gain that makes all notes equally loud, whichever overtones meet the formants.</summary>
    void TuneFormants(float hertz, float now)
    {
        // On high notes singers open the mouth, which raises the first formant above the pitch.
        frequencies[0] = MathF.Max(mouth.First / throat, hertz * 1.04f);
        (frequencies[1], frequencies[2], frequencies[3], frequencies[4]) = (MathF.Max(mouth.Second / throat, frequencies[0] + 250), mouth.Third / throat, 3550 / throat, 4350 / throat);
        ReadOnlySpan<float> widths = [130, 140, 160, 170, 230];
        for (int r = 0; r < Formants; r++)
        {
            float radius = MathF.Exp(-MathF.PI * widths[r] / rate);
            float last = 2 * radius * MathF.Cos(MathF.Tau * frequencies[r] / rate), before = -radius * radius;
            resonators[r] = (1 - last - before, last, before);
        }
        float power = 0;
        for (int n = 1; n <= 8; n++)
        {
            float strength = strengths[n - 1];
            for (int r = 0; r < 3; r++)
            {
                float ratio = n * hertz / frequencies[r], width = widths[r] / frequencies[r];
                strength /= MathF.Sqrt((1 - ratio * ratio) * (1 - ratio * ratio) + ratio * ratio * width * width);
            }
            power += strength * strength;
        }
        // A held note swells a little and fades again.
        float swell = 0.88f + 0.12f * MathF.Sin(Math.Clamp(stood, 0, 1.6f) / 1.6f * MathF.PI);
        float loudness = Loudness(now) * notes[note].Weight;
        effort = (loudness - 1) * 1.5f;
        gain += (0.46f * swell * loudness / MathF.Pow(MathF.Max(power, 0.01f), 0.42f) - gain) * 0.04f;
    }

    float Loudness(float now)
    {
        while (phrase + 1 < phrases.Count && phrases[phrase + 1].Start <= now) phrase++;
        float through = Math.Clamp((now - phrases[phrase].Start) / (phrases[phrase].End - phrases[phrase].Start), 0, 1);
        return PhraseDynamics.Loudness(through, Swell);
    }
}
