/*
 * Runs the song's own parsers and compares their results, so a song has to parse completely before
 * its words and options are looked at; findings are added to the caller's list as text.
 */
namespace Clv;

/// <summary>Checks that the lyrics of a song have the same words as its melodies, and that each option has a verse and a clip.</summary>
sealed class SongCheck : IContentCheck
{
    public void CheckScene(string scene, List<string> problems)
    {
        foreach (var song in Stage.FindAll<VodizuvMusicController>(true)) Check(song, problems);
    }

    static void Check(VodizuvMusicController song, List<string> problems)
    {
        string file = song.songLyricsXml?.Path;
        try
        {
            song.ParseClipsXml();
            song.ParseSongLyrics();
            // Timing is generated only if none is assigned, and has to exist before ParseTimingXml
            // runs.
            song.lyricsTimingXml ??= LyricsTimingGenerator.CreateTiming(song.namedClips);
            song.ParseTimingXml();
        }
        catch (Exception failure)
        {
            problems.Add($"{file}: {failure.Message}");
            return;
        }
        foreach (var verse in song.verses.Where(v => v.body != ""))
        {
            string[] writtenWords = verse.body.Split('\n').SelectMany(line => line.Split(' ')).ToArray();
            string[] sungWords = song.lyricsTiming.GetValueOrDefault(verse.name, []).Select(w => w.word).ToArray();
            // Length of the common beginning. For "a b c" sung as "a b" it is 2, less than 3, so
            // "c" is reported; if the melody is longer, the text has no word there and the sung
            // one is named.
            int matchingCount = writtenWords.Zip(sungWords).TakeWhile(w => w.First == w.Second).Count();
            if (matchingCount < Math.Max(writtenWords.Length, sungWords.Length))
                problems.Add($"{file}: verse \"{verse.name}\" has {writtenWords.Length} words, its melody {sungWords.Length}: they differ from \"{writtenWords.ElementAtOrDefault(matchingCount) ?? sungWords[matchingCount]}\" on");
        }
        foreach (var option in song.verses.SelectMany(v => v.options))
            if (song.GetMusicClip(option.name) == null || !song.verses.Exists(v => v.name == option.name)) problems.Add($"{file}: option \"{option.name}\" needs a verse and a clip with the same name");
    }
}
