using Clv;
using Walks;

namespace Tests.Walks;

[LongRunning]
public class WalkTests
{
    static string Folder => Path.Combine(Resources.Folder, "..", "tests", "walks");

    /// <summary>All walkthroughs in both styles, unless they select one. Those with the largest files come first.</summary>
    public static IEnumerable<object[]> All => new DirectoryInfo(Folder).GetFiles("*.walk").OrderByDescending(file => file.Length).ThenBy(file => file.Name)
        .SelectMany(file => (File.ReadLines(file.FullName).Any(line => line.StartsWith("style ")) ? [Epoch.Modern] : new[] { Epoch.Classic, Epoch.Modern })
            .Select(style => new object[] { Path.GetFileNameWithoutExtension(file.Name), style }));

    [Theory]
    [MemberData(nameof(All))]
    public void WalkthroughSucceeds(string walk, Epoch style)
    {
        // Also checks the loudness of whole acts, and of the hum below Davivur: players set the volume only once.
        using var recorder = (walk.StartsWith("act-") || walk == "hum") && style == Epoch.Classic ? new AudioRecorder() : null;
        new Walk(Path.Combine(Folder, walk + ".walk")) { Style = style }.Play();
        Assert.Empty(recorder?.FindLoudPassages() ?? []);
    }

    /// <summary>A short touch becomes a tap when it ends. A longer one is a press.</summary>
    [Theory]
    [InlineData("station", Epoch.Modern, 0.06f)]
    [InlineData("farm", Epoch.Classic, 0.06f)]
    [InlineData("aboard", Epoch.Modern, 0.06f)]
    [InlineData("distillery-end", Epoch.Modern, 0.06f)]
    [InlineData("bar-door", Epoch.Modern, 0.25f)]
    [InlineData("quay", Epoch.Classic, 0.25f)]
    public void WalkthroughSucceedsWithTouch(string walk, Epoch style, float touch) =>
        new Walk(Path.Combine(Folder, walk + ".walk")) { Style = style, Touch = touch }.Play();

    /// <summary>Tabs are visible, but input is locked.</summary>
    [Fact]
    public void LockedInputAfterConversationIsReported()
    {
        string walk = Path.GetTempFileName();
        File.WriteAllLines(walk, ["scene BarberShop", "picture begins", "actions 1"]);
        static void LockInput(string _) => EventManager.AddEventListener("end-conversation", () => InputManager.Lock());
        Assert.Contains("The player is still locked.", Assert.Throws<WalkFailure>(new Walk(walk) { TakeScreenshot = LockInput }.Play).Message);
        File.Delete(walk);
    }

    [Fact]
    public void CharacterWithoutFontIsReported()
    {
        string walk = Path.GetTempFileName();
        File.WriteAllLines(walk, ["scene BarberShop", "picture begins"]);
        static void ShowUnassignedCharacter(string _) => ((SdfText)new Node("Text").Add(new SdfText { text = "\u2FE0" })).Rebuild();
        Assert.Contains("U+2FE0", Assert.Throws<WalkFailure>(new Walk(walk) { TakeScreenshot = ShowUnassignedCharacter }.Play).Message);
        File.Delete(walk);
    }

    /// <summary>Each language plays a different location. Characters that cannot be drawn fail the test, and so does text that the walkthrough cannot find.</summary>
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
    public void WalkthroughSucceedsInTranslation(string language, string walk, Epoch style) =>
        new Walk(Path.Combine(Folder, walk + ".walk")) { Style = style, Language = language }.Play();
}
