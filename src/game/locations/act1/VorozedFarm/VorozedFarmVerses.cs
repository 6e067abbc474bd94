namespace Clv;

/// <summary>Beside the band's song: whoever takes his time with an answer misses nothing. The fiddle goes round while one talks, and a talk has each verse while it is sung.</summary>
public class VorozedFarmVerses : VexelBehavior
{
    /// <summary>A talk writes here that it waits for the next verse, and reads which one that is.</summary>
    const string Verse = "temp:band-verse", Next = "next";
    /// <summary>Seconds: from verse to verse, of these with words, and half of what the fiddle has for itself.</summary>
    const float Round = 45, Sung = 30, Phrase = 7.5f;
    /// <summary>The first word comes a moment after the seam; what comes then is got ready a bar before it.</summary>
    const float Breath = 0.04f, Bar = 1.875f, Moment = 0.625f;

    VorozedFarmHillsideRamblersTrigger song;
    (string name, float start)[] verses;
    /// <summary>Verses that he has heard, and read.</summary>
    int known;
    bool decided;

    protected override void Start()
    {
        song = Get<VorozedFarmHillsideRamblersTrigger>();
        verses = [.. myAudioSource.clip.words.GroupBy(word => word.verse).Select(verse => (verse.Key, verse.First().start - Breath))];
    }

    int Last => verses.Length - 1;
    bool Asked => GameStateManager.CheckCondition($"{Verse}={Next}", false);
    static bool Waits => DialogManager.main.dialogRunning;

    protected override void Update()
    {
        float now = myAudioSource.time;
        int verse = Array.FindLastIndex(verses, v => v.start <= now);
        float into = verse < 0 ? 0 : now - verses[verse].start;
        int next = Math.Min(known, Last);
        if (Asked && (song.outro || (verse == next && into < Sung - Bar))) Tell(next);
        if (verse < 0 || song.outro || myAudioSource.isTurning) return;

        // The seams: where the words end, in the middle of the fiddle's part, and where the next verse begins.
        int phrase = Math.Max((int)MathF.Ceiling((into - Sung) / Phrase), 0);
        float seam = verses[verse].start + Sung + phrase * Phrase;
        bool near = seam - now < Bar;
        if (near && !decided)
        {
            if (phrase == 0 && !Waits) known = Math.Max(known, verse + 1);
            float place = GoOnAt(seam, verse, phrase);
            if (MathF.Abs(place - seam) > Breath) myAudioSource.GoOnFrom(place, seam - now);
        }
        decided = near;
        // Whoever speaks to them at the very end still has them before him.
        if (verse == Last && into > Sung && Waits) myAudioSource.GoOnFrom(now + Moment - Round, Moment);
    }

    void Tell(int verse)
    {
        GameStateManager.SetGameVar(Verse, verses[verse].name);
        known = Math.Max(known, verse + 1);
    }

    /// <summary>The place from which the song goes on at this seam. Behind the last verse it is soon over.</summary>
    float GoOnAt(float seam, int verse, int phrase)
    {
        bool fiddleEnds = phrase == 2 || verse == Last;
        if (Asked) return verses[Math.Min(known, Last)].start;
        if (Waits) return fiddleEnds ? verses[Math.Min(verse, Last - 1)].start + Sung : seam;
        if (known > Last) return verses[Last].start + Sung;
        return fiddleEnds ? verses[known].start : seam;
    }
}
