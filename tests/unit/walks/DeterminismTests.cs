using Clv;
using Walks;

namespace Tests.Walks;

[LongRunning]
public class DeterminismTests
{
    /// <summary>Returns the positions of all active nodes at each screenshot of a walkthrough.</summary>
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

    /// <summary>Times, text sizes and the position of the pointer must not carry over from earlier walkthroughs.</summary>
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
