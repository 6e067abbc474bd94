/*
 * Colours the lyrics as they are sung and, in languages other than English, shows the translation
 * of the sung line as a subtitle. ShowLyrics loads a verse, and the wait loops of the song then
 * call UpdateKaraoke each frame, which finds the current word from the playback position and
 * redraws the text when it has advanced. AlphaUpdate runs beside them and fades lyrics and options
 * towards their visibility flags.
 */
using System.Text;

namespace Clv;

// Lyrics: sung words are bright, coming words are dim, and the current word changes glyph by glyph.
public partial class VodizuvMusicController
{
    /// <summary>
    /// Alpha per second, so a full fade takes 1 / 2 = 0.5 seconds. That equals OptionsFadeDuration,
    /// after which the option labels are emptied; a slower fade would be cut off.
    /// </summary>
    const float FadeSpeed = 2;

    public bool haveLyrics, lyricsVisible;
    public string lyricsEntryName, lyricsText;
    /// <summary>Index in <see cref="sources"/> of the clip to which the lyrics belong.</summary>
    public int lyricsFlip;
    /// <summary>Index of the word that is being sung, -1 before the first one, and of its last sung glyph; then both values as last drawn.</summary>
    public int wordIndex, characterIndex, lastWordIndex, lastCharacterIndex;
    public List<string> currentVerseSubtitles = [], currentVerseUSLines = [];
    public string currentVerseTid = "";
    public int subtitleLineIndex = -1;
    public float lyricsAlpha, optionsAlpha;
    bool isFadingStopped;

    public void ShowLyrics(string name)
    {
        var entry = FindVerse(name);
        lyricsEntryName = name;
        lyricsText = entry.body;
        haveLyrics = true;
        // PlayNextEvent has to run before this, so that flip already points to the clip of these
        // lyrics.
        lyricsFlip = flip;
        lyricsInterface.SetText("");
        wordIndex = characterIndex = 0;
        lastWordIndex = lastCharacterIndex = -1;
        // Has to come before UpdateKaraoke, which may already show the first of the new subtitles.
        if (!LocManager.main.IsEnglish) PrepareSubtitles(entry);
        UpdateKaraoke(true);
    }

    void PrepareSubtitles(VodizuvVerse entry)
    {
        Subtitler.main.ClearLoc();
        currentVerseTid = entry.tid;
        currentVerseUSLines = [.. entry.body.Split('\n')];
        currentVerseSubtitles = PairLines(currentVerseUSLines.Count, LocManager.main.Loc(entry.body, entry.tid).Split('\n'));
        subtitleLineIndex = -1;
    }

    /// <summary>Returns one subtitle for each sung line. Missing lines repeat the last translated one, and surplus lines are added to the last subtitle.</summary>
    public static List<string> PairLines(int lineCount, string[] translatedLines)
    {
        // Three sung lines with the translations a and b give a, b, b.
        var lines = Enumerable.Range(0, lineCount).Select(i => translatedLines[Math.Min(i, translatedLines.Length - 1)].Trim()).ToList();
        // Two sung lines with the translations a, b and c give a and "b\nc".
        foreach (string extraLine in translatedLines.Skip(lineCount)) lines[^1] += "\n" + extraLine.Trim();
        return lines;
    }

    public void UpdateKaraoke(bool forced)
    {
        if (!haveLyrics || ev?.music.hasLyrics != true) return;
        int line = UpdateCurrentWord(GetPosition(lyricsFlip));
        // Both indexes are compared because the glyph index falls back at a new word: from glyph 4
        // of word 2 to glyph 0 of word 3, only the word index has grown.
        if (forced || wordIndex > lastWordIndex || characterIndex > lastCharacterIndex)
        {
            lyricsInterface.SetText(ColourWords());
            lyricsVisible = true;
            lastWordIndex = wordIndex;
            lastCharacterIndex = characterIndex;
        }
        if (!LocManager.main.IsEnglish && line != subtitleLineIndex) ShowSubtitle(line);
    }

    /// <summary>Updates the current word and glyph. Returns the line of the word, or -1 before the first one.</summary>
    int UpdateCurrentWord(float t)
    {
        wordIndex = -1;
        var words = lyricsTiming[lyricsEntryName];
        // A word stays current during a pause, until the next one starts.
        int index = words.FindLastIndex(w => w.startTime <= t);
        if (index < 0) return -1;
        var word = words[index];
        wordIndex = index;
        float length = word.endTime - word.startTime;
        // Halfway through a word of four glyphs this gives 2, so glyphs 0 to 2 are bright and
        // glyph 3 is dim. After the end of the word the value grows beyond its last glyph, and the
        // whole word stays bright.
        characterIndex = length > 0 ? (int)MathF.Floor((t - word.startTime) / length * word.word.Length) : word.word.Length;
        return word.line;
    }

    /// <summary>
    /// Counts words by the spaces between them, so the timing needs one entry for each of them, in
    /// the same order.
    /// </summary>
    string ColourWords()
    {
        var text = new StringBuilder();
        int index = 0;
        foreach (string line in lyricsText.Split('\n'))
        {
            int lineStart = text.Length;
            foreach (string word in line.Trim().Split(' '))
            {
                if (text.Length > lineStart) text.Append(' ');
                if (index == wordIndex)
                    for (int i = 0; i < word.Length; i++) AppendColoured(text, word[i].ToString(), i > characterIndex ? ColorTheme.kCurrentWordUpcoming : ColorTheme.kCurrentWordPast);
                else AppendColoured(text, word, index < wordIndex ? ColorTheme.kPast : ColorTheme.kUpcoming);
                index++;
            }
            text.Append('\n');
        }
        // Underscores become spaces only now: until here they hold together text that is timed as
        // a single word.
        return text.ToString().Trim().Replace('_', ' ');
    }

    static void AppendColoured(StringBuilder text, string part, Colour colour) => text.Append($"<color={ColorUtils.ToHex(colour)}>{part}</color>");

    void ShowSubtitle(int line)
    {
        subtitleLineIndex = line;
        if (line < 0) return;
        // Has no end time, so the subtitle stays until another one replaces it or ClearLoc removes
        // it.
        Subtitler.main.Set(currentVerseSubtitles[line], Subtitler.main.layer_loc, float.PositiveInfinity);
        Subtitler.main.SetDebugLocData(currentVerseUSLines[line], currentVerseTid);
    }

    IEnumerator<Wait> AlphaUpdate()
    {
        // Reset here because the end of a song leaves the flag set, and the next song has to fade
        // again.
        for (isFadingStopped = false; !isFadingStopped;)
        {
            float step = FadeSpeed * Clock.Delta;
            lyricsAlpha = Motion.MoveTowards(lyricsAlpha, lyricsVisible ? 1 : 0, step);
            optionsAlpha = Motion.MoveTowards(optionsAlpha, optionsVisible ? 1 : 0, step);
            DebugUtils.Set("lyrics-alpha", lyricsAlpha);
            DebugUtils.Set("options-alpha", optionsAlpha);
            lyricsInterface.SetLyricsAlpha(lyricsAlpha);
            lyricsInterface.SetOptionsAlpha(optionsAlpha);
            yield return null;
        }
    }

    void OnClearLyrics()
    {
        // Only starts the fade. The text itself stays in the view, so that it can fade out, and
        // haveLyrics keeps UpdateKaraoke from making it visible again.
        lyricsVisible = false;
        if (!LocManager.main.IsEnglish) Subtitler.main.ClearLoc();
        haveLyrics = false;
    }

    /// <summary>
    /// Changes the lyrics but not the clip, so the words of the bridge are timed from the start of
    /// the clip that is already playing.
    /// </summary>
    void OnSingBridge() => ShowLyrics("chorus-3-bridge");
}
