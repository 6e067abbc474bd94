/*
 * Compares each subtitle with the timed words of the song clip and reports differences as
 * problems.
 */
namespace Clv;

/// <summary>Checks that the subtitles of the song are the words that are sung.</summary>
sealed class ForestSongCheck : IContentCheck
{
    public void CheckScene(string scene, List<string> problems)
    {
        foreach (var song in Stage.FindAll<ForestSong>(true))
            foreach (var (line, next) in song.lines.Zip([.. song.lines.Skip(1).Select(l => l.startTime), float.PositiveInfinity]))
            {
                // A line owns the words from its start up to the next line's: with lines at 10 and
                // 14 s, a word at 14 belongs to the second. The last line has no end. Case and
                // punctuation count.
                string sungText = string.Join(' ', song.sound.songClip.words.Where(w => w.Start >= line.startTime && w.Start < next).OrderBy(w => w.Start).Select(w => w.Word));
                if (sungText != line.text) problems.Add($"Scenes/{scene}: the subtitle at {line.startTime} s is \"{line.text}\", but \"{sungText}\" is sung");
            }
    }
}
