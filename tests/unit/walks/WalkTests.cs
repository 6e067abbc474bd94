using Clv;
using Walks;

namespace Tests.Walks;

public class WalkTests
{
    static string Folder => Path.Combine(Resources.Folder, "..", "tests", "walks");

    /// <summary>All of them in both styles, but for those that name one; or a share such as "0/3" for each of several processes.</summary>
    public static IEnumerable<object[]> All
    {
        get
        {
            var share = (Environment.GetEnvironmentVariable("WALKS") ?? "0/1").Split('/').Select(int.Parse).ToArray();
            return Directory.GetFiles(Folder, "*.walk").Order()
                .SelectMany(file => File.ReadLines(file).Any(line => line.StartsWith("style ")) ? [(file, Epoch.Modern)] : new[] { (file, Epoch.Classic), (file, Epoch.Modern) })
                .Where((_, i) => i % share[1] == share[0]).Select(walk => new object[] { Path.GetFileNameWithoutExtension(walk.file), walk.Item2 });
        }
    }

    [Theory]
    [MemberData(nameof(All))]
    public void ThePersonGetsThrough(string walk, Epoch style) => new Walk(Path.Combine(Folder, walk + ".walk")) { Style = style }.Play();
}
