namespace Engine;

/// <summary>A voice that slides from note to note, and begins a vibrato once it has reached a note.</summary>
sealed class Theremin : Tone
{
    /// <summary>Depth of the vibrato in semitones.</summary>
    const float VibratoDepth = 0.3f;
    /// <summary>Cycles of the vibrato per second.</summary>
    const float VibratoRate = 4.7f;
    /// <summary>Seconds before the vibrato begins.</summary>
    const float VibratoDelay = 0.3f;
    /// <summary>Seconds in which the vibrato then reaches its full depth.</summary>
    const float VibratoRise = 0.9f;
    /// <summary>Semitones below the first note of a phrase from which the pitch slides up.</summary>
    const float Scoop = 1.5f;
    /// <summary>Seconds in which a phrase fades in.</summary>
    const float FadeInDuration = 0.3f;
    /// <summary>Seconds in which a phrase fades out.</summary>
    const float FadeOutDuration = 0.55f;

    readonly record struct Note(float Start, float End, float Pitch);
    readonly record struct Phrase(float Start, float End);

    /// <summary>Seconds for a slide over two or three semitones. Larger intervals take longer.</summary>
    public float Slide;
    readonly List<Note> notes = [];
    readonly List<Phrase> phrases = [];

    /// <summary>Adds a note. Notes without a rest between them form a phrase.</summary>
    public void Play(float start, float end, float hertz)
    {
        notes.Add(new(start, end, 12 * MathF.Log2(hertz)));
        bool continues = phrases.Count > 0 && phrases[^1].End > start - 0.01f;
        if (continues) phrases[^1] = phrases[^1] with { End = end };
        else phrases.Add(new(start, end));
    }

    public (float hertz, float loudness) Evaluate(double time) => (GetFrequency(time - Start), GetLoudness((float)(time - Start)));

    protected override float GetFrequency(double time)
    {
        float currentTime = (float)time;
        int index = Math.Max(notes.FindLastIndex(n => n.Start - Slide / 2 <= currentTime), 0);
        var note = notes[index];
        bool isFirst = index == 0 || notes[index - 1].End < note.Start - 0.01f;
        float previousPitch = isFirst ? note.Pitch - Scoop : notes[index - 1].Pitch;
        float slideFraction = Smooth((currentTime - note.Start + Slide / 2) / (Slide * (0.8f + MathF.Abs(note.Pitch - previousPitch) * 0.08f)));
        float vibrato = Math.Clamp((currentTime - note.Start - VibratoDelay) / VibratoRise, 0, 1);
        return MathF.Pow(2, (previousPitch + (note.Pitch - previousPitch) * slideFraction + vibrato * vibrato * VibratoDepth * MathF.Sin(currentTime * VibratoRate * MathF.Tau)) / 12);
    }

    protected override float GetEnvelope(double time) => base.GetEnvelope(time) * GetLoudness((float)time);

    /// <summary>A phrase swells and fades, and so, to a smaller degree, does each of its notes.</summary>
    float GetLoudness(float time)
    {
        int index = phrases.FindLastIndex(p => p.Start <= time);
        if (index < 0) return 0;
        var phrase = phrases[index];
        var note = notes.FindLast(n => n.Start <= time);
        float phrasePosition = Math.Clamp((time - phrase.Start) / (phrase.End - phrase.Start), 0, 1), notePosition = Math.Clamp((time - note.Start) / MathF.Max(note.End - note.Start, 0.4f), 0, 1);
        float level = (0.7f + 0.3f * MathF.Sin(MathF.PI * MathF.Pow(phrasePosition, 0.8f))) * (0.88f + 0.12f * MathF.Sin(MathF.PI * notePosition));
        return level * Smooth((time - phrase.Start) / FadeInDuration) * (1 - Smooth((time - phrase.End + 0.15f) / FadeOutDuration));
    }

    static float Smooth(float fraction)
    {
        fraction = Math.Clamp(fraction, 0, 1);
        return fraction * fraction * (3 - 2 * fraction);
    }
}
