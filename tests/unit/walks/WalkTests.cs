using Walks;

namespace Tests.Walks;

public class WalkTests
{
    static string Folder => Path.Combine(Resources.Folder, "..", "tests", "walks");

    /// <summary>All of them, or a share such as "0/3" for each of several processes.</summary>
    public static IEnumerable<object[]> All
    {
        get
        {
            var share = (Environment.GetEnvironmentVariable("WALKS") ?? "0/1").Split('/').Select(int.Parse).ToArray();
            return Directory.GetFiles(Folder, "*.walk").Order().Where((_, i) => i % share[1] == share[0]).Select(f => new object[] { Path.GetFileNameWithoutExtension(f) });
        }
    }

    [Theory]
    [MemberData(nameof(All))]
    public void ThePersonGetsThrough(string walk) => new Walk(Path.Combine(Folder, walk + ".walk")).Play();
}
