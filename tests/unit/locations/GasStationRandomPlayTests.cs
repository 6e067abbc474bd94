using Clv;
using static Walks.Sight;

namespace Tests.Locations;

[Long]
public class GasStationWanderTests : GasStationStage
{
    static bool IsBelow => Ravida.node.Position.Y < -1;

    static void TakeTheStairs(string end)
    {
        bool was = IsBelow;
        Tap(OfNode(end).Value);
        Assert.True(WaitFor(() => IsBelow != was && Marker.main.unlocked, 30), $"{end} leads nowhere");
        Stage.Play(2);
    }

    [Theory]
    [InlineData("", false, 1)]
    [InlineData("met-joseph+lamp-given", true, 2)]
    [InlineData(Night, true, 3)]
    [InlineData(Night + "+left-gas-station+met-reradoruvi+heard-about-television+ravida-limp+raverav-companion", true, 6)]
    public void After500TapsThePlayerCanStillWalkTalkAndLeave(string story, bool below, int seed)
    {
        Come(story);
        Stage.Play(1);
        if (below) TakeTheStairs("GasStationEntrance");
        TapAnywhere(seed, () => Come(story));
        HearOut();
        ExpectFreedom();
        Stage.Play(2);
        if (IsBelow) TakeTheStairs("GasStationStaircase");

        Choose("Seated", "Joseph");
        Assert.True(WaitFor(() => DialogManager.main.dialogRunning, 5), "Joseph does not talk");
        HearOut();
        ExpectFreedom();
        if (!Holds("reset-circuit-breaker")) return;
        Stage.Play(2);
        Choose("Truck", "Travel");
        Assert.True(WaitFor(() => OfText("Drive on.") != null, 10), "The truck does not ask");
        Stage.Play(1);
        Tap(OfText("Drive on.").Value);
        HearOut();
        Assert.True(WaitFor(() => Stage.SceneName == "Overworld", 15), "The truck stays");
    }
}
