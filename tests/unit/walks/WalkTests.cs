using Clv;
using Walks;

namespace Tests.Walks;

[LongRunning]
public class WalkTests
{
    static string Folder => Path.Combine(Resources.Folder, "..", "tests", "walks");

    /// <summary>All of them in both styles, but for those that name one; the longest first.</summary>
    public static IEnumerable<object[]> All => new DirectoryInfo(Folder).GetFiles("*.walk").OrderByDescending(file => file.Length).ThenBy(file => file.Name)
        .SelectMany(file => (File.ReadLines(file.FullName).Any(line => line.StartsWith("style ")) ? [Epoch.Modern] : new[] { Epoch.Classic, Epoch.Modern })
            .Select(style => new object[] { Path.GetFileNameWithoutExtension(file.Name), style }));

    [Theory]
    [MemberData(nameof(All))]
    public void ThePersonGetsThrough(string walk, Epoch style)
    {
        // The acts are heard, too, and a song beside the way: one sets the volume once for the whole night.
        using var ears = (walk.StartsWith("act-") || walk == "hum") && style == Epoch.Classic ? new AudioRecorder() : null;
        new Walk(Path.Combine(Folder, walk + ".walk")) { Style = style }.Play();
        Assert.Empty(ears?.FindLoudPassages() ?? []);
    }

    /// <summary>A short touch is only told as a tap, and below a longer one the picture moves on.</summary>
    [Theory]
    [InlineData("station", Epoch.Modern, 0.06f)]
    [InlineData("farm", Epoch.Classic, 0.06f)]
    [InlineData("aboard", Epoch.Modern, 0.06f)]
    [InlineData("distillery-end", Epoch.Modern, 0.06f)]
    [InlineData("bar-door", Epoch.Modern, 0.25f)]
    [InlineData("quay", Epoch.Classic, 0.25f)]
    public void AFingerGetsThroughToo(string walk, Epoch style, float touch) =>
        new Walk(Path.Combine(Folder, walk + ".walk")) { Style = style, Touch = touch }.Play();

    /// <summary>Signs are there, but nobody could take one.</summary>
    [Fact]
    public void WhoSpeaksWithEverybodyNoticesThatHisHandsAreTied()
    {
        string walk = Path.GetTempFileName();
        File.WriteAllLines(walk, ["scene BarberShop", "picture begins", "everybody 1"]);
        static void TieHands(string _) => EventManager.AddEventListener("end-conversation", () => InputManager.Lock());
        Assert.Contains("The player is held.", Assert.Throws<WalkFailure>(new Walk(walk) { ScreenshotTaken = TieHands }.Play).Message);
        File.Delete(walk);
    }

    /// <summary>Another place for each: what is cut, empty or cannot be written fails there, and what the walk asks for has to be found.</summary>
    [Theory]
    [InlineData("arabic", "raft", Epoch.Modern)]
    [InlineData("brazilian portuguese", "meteor", Epoch.Classic)]
    [InlineData("french", "film", Epoch.Modern)]
    [InlineData("german", "wreck", Epoch.Classic)]
    [InlineData("italian", "restaurant", Epoch.Modern)]
    [InlineData("japanese", "grove", Epoch.Classic)]
    [InlineData("korean", "kitchen", Epoch.Modern)]
    [InlineData("latam spanish", "van", Epoch.Classic)]
    [InlineData("polish", "organ", Epoch.Modern)]
    [InlineData("russian", "lab", Epoch.Classic)]
    [InlineData("simplified chinese", "airplane", Epoch.Modern)]
    [InlineData("spanish", "valley", Epoch.Classic)]
    [InlineData("swedish", "crater", Epoch.Modern)]
    [InlineData("thai", "breakdown", Epoch.Classic)]
    [InlineData("traditional chinese", "exchange", Epoch.Modern)]
    [InlineData("turkish", "barber", Epoch.Classic)]
    public void TheStoryIsPlayedInEveryLanguage(string language, string walk, Epoch style) =>
        new Walk(Path.Combine(Folder, walk + ".walk")) { Style = style, Language = language }.Play();
}
