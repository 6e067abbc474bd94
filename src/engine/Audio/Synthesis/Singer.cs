namespace Engine;

/// <summary>A sung word: start and end in seconds, and its line within the verse. Translations find the verse by <paramref name="Tid"/>.</summary>
public readonly record struct SungWord(string Verse, string Word, float Start, float End, int Line, string Tid = null);

/// <summary>Sings syllables to a melody, by formant synthesis. Pitch and mouth move smoothly, and vibrato begins only after a note has been held for a while.</summary>
sealed class Singer : Part
{
    /// <summary>One sound of speech.</summary>
    /// <param name="FirstFormant">First formant in Hz.</param>
    /// <param name="SecondFormant">Second formant in Hz.</param>
    /// <param name="ThirdFormant">Third formant in Hz.</param>
    /// <param name="Voice">Level of the voice, 0 to 1.</param>
    /// <param name="Breath">Level of the breath.</param>
    /// <param name="Hiss">Level of the hiss, as in "s".</param>
    /// <param name="HissFrequency">Frequency of the hiss in Hz.</param>
    /// <param name="Duration">Seconds; 0 for vowels, which fill the rest of the syllable.</param>
    readonly record struct MouthShape(float FirstFormant, float SecondFormant, float ThirdFormant, float Voice, float Breath = 0.02f, float Hiss = 0, float HissFrequency = 4000, float Duration = 0);

    const int OvertoneCount = 26, FormantCount = 5;
    /// <summary>Seconds before its beat at which the voice moves to a note.</summary>
    const float NoteLead = 0.05f;
    /// <summary>Time constant of the pitch, in seconds.</summary>
    const float PitchTime = 0.022f;
    /// <summary>Time constant of the mouth, in seconds.</summary>
    const float MouthTime = 0.02f;
    /// <summary>Time constant with which the voice fades after a syllable, in seconds.</summary>
    const float ReleaseTime = 0.07f;
    /// <summary>Seconds before the vibrato begins.</summary>
    const float VibratoDelay = 0.34f;
    /// <summary>Seconds in which the vibrato then reaches its full depth.</summary>
    const float VibratoRise = 0.6f;
    /// <summary>Average depth of the vibrato in semitones.</summary>
    const float VibratoDepth = 0.3f;
    /// <summary>Average cycles of the vibrato per second.</summary>
    const float VibratoRate = 5.2f;
    /// <summary>Semitones below the first note at which the voice begins.</summary>
    const float Scoop = 0.9f;
    /// <summary>In seconds. After this time a new phrase begins, because no breath lasts longer.</summary>
    const float MaxPhraseDuration = 7;
    /// <summary>Strength of the dynamics within a phrase, in decibels.</summary>
    const float DynamicsStrength = 4;

    static readonly Dictionary<char, MouthShape> mouths = new()
    {
        // Vowels as in: see, sit, bed, they, cat, father, lot, door, put, soon, cup, the, bird.
        ['i'] = new(330, 2500, 3100, 1), ['I'] = new(430, 2150, 2950, 1), ['E'] = new(600, 1950, 2850, 1), ['e'] = new(490, 2050, 2900, 1), ['A'] = new(800, 1700, 2750, 1),
        ['a'] = new(800, 1180, 2750, 1), ['O'] = new(680, 1020, 2700, 1), ['o'] = new(520, 850, 2650, 1), ['U'] = new(450, 1080, 2600, 1),
        ['u'] = new(370, 1000, 2550, 1), ['V'] = new(740, 1300, 2750, 1), ['@'] = new(560, 1450, 2700, 0.9f), ['3'] = new(540, 1450, 2400, 1),
        // Voiced consonants: lips or tongue close, or nearly so, and the voice goes on.
        ['m'] = new(270, 1050, 2300, 0.4f, Duration: 0.07f), ['n'] = new(280, 1500, 2500, 0.4f, Duration: 0.06f), ['N'] = new(280, 1900, 2600, 0.4f, Duration: 0.07f),
        ['l'] = new(360, 1150, 2800, 0.6f, Duration: 0.055f), ['r'] = new(420, 1250, 1800, 0.6f, Duration: 0.06f), ['w'] = new(330, 720, 2400, 0.55f, Duration: 0.06f), ['j'] = new(300, 2300, 3000, 0.6f, Duration: 0.055f),
        ['v'] = new(330, 1200, 2500, 0.4f, 0.02f, 0.006f, 5500, 0.05f), ['z'] = new(320, 1600, 2600, 0.3f, 0.02f, 0.018f, 6500, 0.06f), ['D'] = new(330, 1400, 2600, 0.4f, 0.02f, 0.004f, 6000, 0.04f),
        ['Z'] = new(300, 1700, 2500, 0.3f, 0.02f, 0.014f, 3600, 0.05f),
        ['b'] = new(250, 900, 2300, 0.12f, Duration: 0.05f), ['d'] = new(260, 1700, 2600, 0.12f, Duration: 0.045f), ['g'] = new(260, 1900, 2300, 0.12f, Duration: 0.05f),
        // Voiceless consonants.
        ['s'] = new(400, 1600, 2700, 0, 0, 0.034f, 6500, 0.085f), ['S'] = new(400, 1800, 2600, 0, 0, 0.034f, 3400, 0.085f), ['f'] = new(400, 1200, 2500, 0, 0.01f, 0.012f, 6500, 0.07f),
        ['T'] = new(400, 1400, 2600, 0, 0.01f, 0.01f, 6000, 0.07f), ['h'] = new(600, 1450, 2700, 0, 0.07f, 0, 4000, 0.06f),
        ['p'] = new(350, 900, 2300, 0, 0.015f, 0.004f, 1200, 0.06f), ['t'] = new(350, 1700, 2600, 0, 0.015f, 0.016f, 4600, 0.055f), ['k'] = new(350, 1900, 2300, 0, 0.015f, 0.012f, 2200, 0.06f),
    };
    static readonly MouthShape closed = new(500, 1400, 2600, 0, 0);
    /// <summary>The audible breath at the start and after rests.</summary>
    static readonly MouthShape inhaling = new(650, 1500, 2700, 0, 0.022f);

    readonly record struct Note(float Start, float Hertz, float Weight);
    readonly record struct Phoneme(float Start, MouthShape Mouth);
    readonly record struct Phrase(float Start, float End);

    readonly List<Note> notes = [];
    readonly List<Phoneme> phonemes = [];
    readonly List<Phrase> phrases = [];
    public int Seed;
    /// <summary>Relative length of the vocal tract: a longer one sounds darker. A man's is about 1.15.</summary>
    public float Throat = 1;
    /// <summary>Number of voices that sing with the same mouth movements, each slightly out of tune.</summary>
    public int PersonCount = 1;

    float[] wave;
    float[] strengths;
    int noteIndex, phonemeIndex, phraseIndex, noiseIndex;
    /// <summary>Cycles per second, depth in semitones and phase of the vibrato, different for each singer.</summary>
    float vibratoRate, vibratoDepth, vibratoPhase;
    double targetPitch, pitch;
    double[] phases, steps;
    MouthShape mouth;
    /// <summary>Seconds for which the current note has been held.</summary>
    float heldDuration;
    float gain, effort, smoothedVoice, lastTime;
    float[] frequencies, lastOutputs, olderOutputs;
    (float inputGain, float feedback1, float feedback2)[] resonators;
    StateVariableFilter hiss;

    public static bool CanSing(string sounds) => sounds.All(mouths.ContainsKey) && sounds.Any(IsVowel);
    static bool IsVowel(char sound) => mouths[sound] is { Voice: > 0.8f };

    /// <summary>Adds a syllable on one or several notes. The next syllable ends it if it begins earlier.</summary>
    public void Sing(string sounds, float start, float end, IEnumerable<(float start, float hertz)> pitches, bool newLine, float weight)
    {
        int vowel = sounds.TakeWhile(s => !IsVowel(s)).Count(), coda = sounds.Length;
        while (!IsVowel(sounds[coda - 1])) coda--;
        float leadIn = sounds[..vowel].Sum(s => mouths[s].Duration);
        bool isFirst = phonemes.Count == 0 || phonemes[^1].Mouth == closed && phonemes[^1].Start < start - 0.3f;
        if (isFirst) phonemes.AddRange([new(start - leadIn - 0.4f, inhaling), new(start - leadIn - 0.09f, closed)]);
        if (isFirst || newLine || start - phrases[^1].Start > MaxPhraseDuration) phrases.Add(new(start, end));
        else phrases[^1] = phrases[^1] with { End = end };
        // The previous syllable ends where the first consonant of this one begins.
        phonemes.RemoveAll(m => m.Start >= start - leadIn);
        float time = start - leadIn;
        foreach (char sound in sounds[..vowel]) AddPhoneme(sound, ref time);
        phonemes.Add(new(start, mouths[sounds[vowel]]));
        // The second half of a diphthong, as in "night" and "go", comes late.
        if (coda - vowel > 1) phonemes.Add(new(MathF.Max(start + (end - start) * 0.6f, end - 0.3f), mouths[sounds[coda - 1]]));
        time = end - 0.04f - sounds[coda..].Sum(s => mouths[s].Duration);
        foreach (char sound in sounds[coda..]) AddPhoneme(sound, ref time);
        phonemes.Add(new(end - 0.04f, closed));
        foreach (var (from, hertz) in pitches) notes.Add(new(from, hertz, weight));
    }

    void AddPhoneme(char sound, ref float time)
    {
        phonemes.Add(new(time, mouths[sound]));
        time += mouths[sound].Duration;
    }

    protected override void Begin()
    {
        strengths ??= [.. Enumerable.Range(1, OvertoneCount).Select(n => 1f / n)];
        wave ??= Tone.GetWave(strengths);
        (frequencies, lastOutputs, olderOutputs, resonators) = (new float[FormantCount], new float[FormantCount], new float[FormantCount], new (float, float, float)[FormantCount]);
        (vibratoRate, vibratoDepth, vibratoPhase) = (VibratoRate * (0.9f + 0.2f * SeededRandom.Roll(Seed, -1)), VibratoDepth * (0.75f + 0.5f * SeededRandom.Roll(Seed, -2)), SeededRandom.Roll(Seed, -3) * MathF.Tau);
        (phases, steps) = (new double[PersonCount], new double[PersonCount]);
        for (int i = 0; i < PersonCount; i++) phases[i] = SeededRandom.Roll(Seed, -10 - i);
        if (PersonCount == 1) phases[0] = 0;
        noteIndex = phonemeIndex = phraseIndex = noiseIndex = 0;
        mouth = closed;
        gain = smoothedVoice = lastTime = 0;
        pitch = targetPitch = notes.Count == 0 ? 0 : Math.Log2(notes[0].Hertz) - Scoop / 12;
        hiss = default;
    }

    protected override void Fill(double time)
    {
        Array.Clear(left);
        if (notes.Count == 0) return;
        float currentTime = (float)time, stepSeconds = ControlPeriod / (float)Rate;
        // Time went back, so the sound has started again.
        if (currentTime < lastTime) Begin();
        lastTime = currentTime;
        while (phonemeIndex + 1 < phonemes.Count && phonemes[phonemeIndex + 1].Start <= currentTime) phonemeIndex++;
        var target = phonemes[phonemeIndex].Start > currentTime ? closed : phonemes[phonemeIndex].Mouth;
        MoveMouth(target, stepSeconds);
        if (mouth.Voice + mouth.Breath + mouth.Hiss < 1e-4f) return;

        double step = Math.Pow(2, UpdatePitch(currentTime, stepSeconds)) / Rate;
        TuneFormants((float)step * Rate, currentTime);
        for (int i = 0; i < PersonCount; i++) steps[i] = PersonCount == 1 ? step : step * Detune(i, currentTime);
        float personGain = 1 / MathF.Sqrt(PersonCount);
        var coefficients = new FilterCoefficients(mouth.HissFrequency, 1.6f, Rate);
        for (int i = 0; i < ControlPeriod; i++)
        {
            float voice = 0;
            for (int p = 0; p < phases.Length; p++)
            {
                double position = phases[p] * (wave.Length - 2);
                int sampleIndex = (int)position;
                voice += wave[sampleIndex] + (wave[sampleIndex + 1] - wave[sampleIndex]) * (float)(position - sampleIndex);
                phases[p] += steps[p];
                if (phases[p] >= 1) phases[p]--;
            }
            voice *= personGain;
            // A louder voice sounds brighter.
            smoothedVoice += (voice - smoothedVoice) * 0.2f;
            voice += (voice - smoothedVoice) * effort;
            float noise = SeededRandom.Roll(Seed, noiseIndex++) * 2 - 1;
            // The breath comes in pulses while the voice sounds.
            float sound = voice * mouth.Voice * gain + noise * mouth.Breath * (1 - 0.5f * mouth.Voice * (float)phases[0]) * 0.5f;
            for (int r = 0; r < FormantCount; r++)
            {
                var (inputGain, feedback1, feedback2) = resonators[r];
                sound = inputGain * sound + feedback1 * lastOutputs[r] + feedback2 * olderOutputs[r];
                olderOutputs[r] = lastOutputs[r];
                lastOutputs[r] = sound;
            }
            hiss.Process(noise * mouth.Hiss, coefficients);
            left[i] = sound + hiss.Band;
        }
    }

    /// <summary>Moves the mouth towards a sound of speech.</summary>
    void MoveMouth(MouthShape target, float stepSeconds)
    {
        float fraction = 1 - MathF.Exp(-stepSeconds / MouthTime), fade = target == closed ? 1 - MathF.Exp(-stepSeconds / ReleaseTime) : 1 - MathF.Exp(-stepSeconds / (MouthTime * 0.8f));
        float Approach(float from, float target) => from + (target - from) * fraction;
        mouth = new(Approach(mouth.FirstFormant, target.FirstFormant), Approach(mouth.SecondFormant, target.SecondFormant), Approach(mouth.ThirdFormant, target.ThirdFormant),
            mouth.Voice + (target.Voice - mouth.Voice) * fade, mouth.Breath + (target.Breath - mouth.Breath) * fade, Approach(mouth.Hiss, target.Hiss), target.Hiss > 0 ? target.HissFrequency : mouth.HissFrequency);
    }

    /// <summary>Moves the pitch towards the current note. Returns it with vibrato and drift, as the binary logarithm of the frequency in Hz.</summary>
    double UpdatePitch(float time, float stepSeconds)
    {
        while (noteIndex + 1 < notes.Count && notes[noteIndex + 1].Start - NoteLead <= time) noteIndex++;
        double fraction = 1 - Math.Exp(-stepSeconds / PitchTime);
        targetPitch += (Math.Log2(notes[noteIndex].Hertz) - targetPitch) * fraction;
        pitch += (targetPitch - pitch) * fraction;
        heldDuration = time - notes[noteIndex].Start;
        float vibrato = Math.Clamp((heldDuration - VibratoDelay) / VibratoRise, 0, 1);
        float drift = MathF.Sin(time * 2.1f + vibratoPhase * 3) * 0.03f + MathF.Sin(time * 5.7f + vibratoPhase * 5) * 0.02f;
        return pitch + (vibrato * vibrato * vibratoDepth * MathF.Sin(time * vibratoRate * MathF.Tau + vibratoPhase) + drift) / 12;
    }

    /// <summary>Returns the frequency factor of one of several people: up to 1 % off the common pitch, with a slight drift.</summary>
    float Detune(int person, float time)
    {
        float random = SeededRandom.Roll(Seed, -50 - person);
        return 1 + (random * 2 - 1) * 0.01f + 0.004f * MathF.Sin(time * (2 + 4 * random) + random * 99) + 0.002f * MathF.Sin(time * (27 + 7 * random) + random * 55);
    }

    /// <summary>Sets the resonators for the current mouth and pitch, and the gain that makes all notes about equally loud, whichever overtones meet the formants.</summary>
    void TuneFormants(float hertz, float time)
    {
        // On high notes singers open the mouth, which raises the first formant above the pitch.
        frequencies[0] = MathF.Max(mouth.FirstFormant / Throat, hertz * 1.04f);
        (frequencies[1], frequencies[2], frequencies[3], frequencies[4]) = (MathF.Max(mouth.SecondFormant / Throat, frequencies[0] + 250), mouth.ThirdFormant / Throat, 3550 / Throat, 4350 / Throat);
        ReadOnlySpan<float> bandwidths = [130, 140, 160, 170, 230];
        for (int r = 0; r < FormantCount; r++)
        {
            float radius = MathF.Exp(-MathF.PI * bandwidths[r] / Rate);
            float feedback1 = 2 * radius * MathF.Cos(MathF.Tau * frequencies[r] / Rate), feedback2 = -radius * radius;
            resonators[r] = (1 - feedback1 - feedback2, feedback1, feedback2);
        }
        float power = 0;
        for (int n = 1; n <= 8; n++)
        {
            float strength = strengths[n - 1];
            for (int r = 0; r < 3; r++)
            {
                float ratio = n * hertz / frequencies[r], width = bandwidths[r] / frequencies[r];
                strength /= MathF.Sqrt((1 - ratio * ratio) * (1 - ratio * ratio) + ratio * ratio * width * width);
            }
            power += strength * strength;
        }
        // A held note swells a little and fades again.
        float swell = 0.88f + 0.12f * MathF.Sin(Math.Clamp(heldDuration, 0, 1.6f) / 1.6f * MathF.PI);
        float loudness = GetLoudness(time) * notes[noteIndex].Weight;
        effort = (loudness - 1) * 1.5f;
        gain += (0.46f * swell * loudness / MathF.Pow(MathF.Max(power, 0.01f), 0.42f) - gain) * 0.04f;
    }

    float GetLoudness(float time)
    {
        while (phraseIndex + 1 < phrases.Count && phrases[phraseIndex + 1].Start <= time) phraseIndex++;
        float position = Math.Clamp((time - phrases[phraseIndex].Start) / (phrases[phraseIndex].End - phrases[phraseIndex].Start), 0, 1);
        return PhraseDynamics.GetLoudness(position, DynamicsStrength);
    }
}
