using Clv;
using static Walks.ScreenContent;

namespace Tests.Locations;

[LongRunning]
public class GasStationRandomPlayTests : GasStationStage
{
    static bool IsBelow => Ravida.node.Position.Y < -1;

    static void TakeStairs(string end)
    {
        bool wasBelow = IsBelow;
        Tap(FindNode(end).Value);
        Assert.True(WaitFor(() => IsBelow != wasBelow && Marker.main.unlocked, 30), $"{end} does not change the level");
        Stage.Play(2);
    }

    [Theory]
    [InlineData("", false, 1)]
    [InlineData("met-joseph+lamp-given", true, 2)]
    [InlineData(Night, true, 3)]
    [InlineData(Night + "+left-gas-station+met-reradoruvi+heard-about-television+ravida-limp+raverav-companion", true, 6)]
    public void PlayerCanContinueAfterRandomInput(string story, bool below, int seed)
    {
        EnterStation(story);
        Stage.Play(1);
        if (below) TakeStairs("GasStationEntrance");
        TapRandomly(seed, () => EnterStation(story));
        FinishConversation();
        ExpectPlayerCanMove();
        Stage.Play(2);
        if (IsBelow) TakeStairs("GasStationStaircase");

        Choose("Seated", "Joseph");
        Assert.True(WaitFor(() => DialogManager.main.dialogRunning, 5), "The conversation with Joseph does not start");
        FinishConversation();
        ExpectPlayerCanMove();
        if (!IsMet("reset-circuit-breaker")) return;
        Stage.Play(2);
        Choose("Truck", "Travel");
        Assert.True(WaitFor(() => FindText("Drive on.") != null, 10), "The conversation at the truck does not start");
        Stage.Play(1);
        Tap(FindText("Drive on.").Value);
        FinishConversation();
        Assert.True(WaitFor(() => Stage.SceneName == "Overworld", 15), "The truck does not leave");
    }
}
