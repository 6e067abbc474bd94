using Clv;
using Walks;

namespace Tests.Walks;

[LongRunning]
public class DeterminismTests
{
    /// <summary>Returns the positions of all nodes at each screenshot of a walkthrough.</summary>
    static List<string> Play(string walk)
    {
        var positions = new List<string>();
        new Walk(Path.Combine(Resources.Folder, "..", "tests", "walks", walk + ".walk"))
        {
            Style = Epoch.Classic,
            TakeScreenshot = name => positions.AddRange(Stage.GetNodes(false).Select(node => $"{name}: {node.Path} {node.Position:0.000}")),
        }.Play();
        return positions;
    }

    /// <summary>In each of these walkthroughs something used to depend on earlier ones: times, text sizes, or the position of the pointer.</summary>
    [Theory]
    [InlineData("barber", "tabs-classic")]
    [InlineData("note", "gamepad")]
    public void WalkthroughIsIndependentOfEarlierWalkthroughs(string walk, string earlierWalk)
    {
        Play(walk);
        var first = Play(walk);
        Play(earlierWalk);
        Assert.Equal(first, Play(walk));
    }
}
