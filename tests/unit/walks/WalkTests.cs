using Walks;

namespace Tests.Walks;

public class WalkTests
{
    static string Folder => Path.Combine(Resources.Folder, "..", "tests", "walks");

    public static IEnumerable<object[]> All => Directory.GetFiles(Folder, "*.walk").Order().Select(f => new object[] { Path.GetFileNameWithoutExtension(f) });

    [Theory]
    [MemberData(nameof(All))]
    public void ThePersonGetsThrough(string walk) => new Walk(Path.Combine(Folder, walk + ".walk")).Play();
}
