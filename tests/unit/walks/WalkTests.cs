using Clv;
using Walks;

namespace Tests.Walks;

[Long]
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
        // The acts are heard, too: one sets the volume once for the whole night.
        using var ears = walk.StartsWith("act-") && style == Epoch.Classic ? new Ears() : null;
        new Walk(Path.Combine(Folder, walk + ".walk")) { Style = style }.Play();
        Assert.Empty(ears?.TooLoud() ?? []);
    }
}
