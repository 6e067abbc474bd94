using Clv;
using Walks;

namespace Tests.Walks;

[LongRunning]
public class DeterminismTests
{
    /// <summary>Where everything stands whenever the walk takes a picture.</summary>
    static List<string> Play(string walk)
    {
        var seen = new List<string>();
        new Walk(Path.Combine(Resources.Folder, "..", "tests", "walks", walk + ".walk"))
        {
            Style = Epoch.Classic,
            ScreenshotTaken = name => seen.AddRange(Stage.All(false).Select(node => $"{name}: {node.Path} {node.Position:0.000}")),
        }.Play();
        return seen;
    }

    /// <summary>In each of them something else used to be left over: times, sizes of texts, where the pointer was.</summary>
    [Theory]
    [InlineData("barber", "typed-signs")]
    [InlineData("note", "gamepad")]
    public void AWalkIsTheSameWhateverWasPlayedBefore(string walk, string other)
    {
        Play(walk);
        var first = Play(walk);
        Play(other);
        Assert.Equal(first, Play(walk));
    }
}
