using Clv;

namespace Tests.Locations;

public class TugboatTests(Xunit.Abstractions.ITestOutputHelper output) : TapStage
{
    [Fact]
    public void Probe()
    {
        Come("Tugboat");
        Stage.Play(1);
        var m = Marker.main;
        output.WriteLine($"{m.characterAgent} {m.follower} on {m.follower?.IsOn} mask {m.follower?.areaMask} {m.mask} at {m.followerPosition} locked {m.locked}");
        Tap(new Vector2(0.6f, 0.45f) * Screen);
        output.WriteLine($"hover {Pointer.hover} target {m.target} dest {m.follower.destination}");
        Stage.Play(3);
        output.WriteLine($"{m.followerPosition} {Stage.Find("Ravida").Position}");
    }
}
