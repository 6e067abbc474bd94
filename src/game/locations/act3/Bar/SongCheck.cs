namespace Clv;

/// <summary>Checks that the lyrics of a song have the same words as its melodies, and that each option has a verse and a clip.</summary>
sealed class SongCheck : IContentCheck
{
    public void CheckScene(string scene, List<string> problems)
    {
        foreach (var song in Stage.All<VodizuvMusicController>(true)) Check(song, problems);
    }

    static void Check(VodizuvMusicController song, List<string> problems)
    {
        string file = song.songLyricsXml?.path;
        try
        {
            song.ParseClipsXml();
            song.ParseSongLyrics();
            song.lyricsTimingXml ??= SungWords.Write(song.namedClips);
            song.ParseTimingXml();
        }
        catch (Exception failure)
        {
            problems.Add($"{file}: {failure.Message}");
            return;
        }
        foreach (var verse in song.verses.Where(v => v.body != ""))
        {
            string[] written = verse.body.Split('\n').SelectMany(line => line.Split(' ')).ToArray();
            string[] sung = song.lyricsTiming.GetValueOrDefault(verse.name, []).Select(w => w.word).ToArray();
            int same = written.Zip(sung).TakeWhile(w => w.First == w.Second).Count();
            if (same < Math.Max(written.Length, sung.Length))
                problems.Add($"{file}: verse \"{verse.name}\" has {written.Length} words, its melody {sung.Length}: they differ from \"{written.ElementAtOrDefault(same) ?? sung[same]}\" on");
        }
        foreach (var option in song.verses.SelectMany(v => v.options))
            if (song.GetMusicClip(option.name) == null || !song.verses.Exists(v => v.name == option.name)) problems.Add($"{file}: option \"{option.name}\" needs a verse and a clip with the same name");
    }
}
