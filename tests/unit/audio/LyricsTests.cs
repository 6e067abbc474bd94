/*
 * Compares the timed words stored with a song against the text asset that quotes them, verse by
 * verse.
 */
namespace Tests.Audio;

public class LyricsTests : TestStage
{
    /// <summary>Lyrics that are quoted in a text have to match what is sung.</summary>
    [Theory]
    [InlineData("MineSong", "ziruvodo", 1)]
    [InlineData("MineSong", "Scenes/DavivurMine/Conversations/AfterTape", 1)]
    [InlineData("LongValley", "Scenes/VorozedFarm/Conversations/Band", 3)]
    public void SungLyricsMatchWrittenText(string song, string file, int verses)
    {
        string text = Resources.Find<TextAsset>(file).Text;
        var sung = Resources.Find<Sound>(song).words.GroupBy(w => w.Verse).ToList();
        Assert.Equal(verses, sung.Count);
        // Words are joined by spaces and lines by newlines, so a verse has to occur in the text
        // with the same line breaks.
        foreach (var verse in sung) Assert.Contains(string.Join('\n', verse.GroupBy(w => w.Line).Select(line => string.Join(' ', line.Select(w => w.Word)))), text);
    }
}
