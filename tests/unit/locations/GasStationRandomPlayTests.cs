/*
 * Taps at random in the gas station at several points of the story, then checks that the game can
 * still be continued. The same seed and variables are used for a row each time, and afterwards a
 * fixed route follows: up the stairs if needed, a talk with Joseph and, once the power is back,
 * the drive to the overworld.
 */
using Clv;
using static Walks.ScreenContent;

namespace Tests.Locations;

[LongRunning]
public class GasStationRandomPlayTests : GasStationStage
{
    static bool IsUnderground => Ravida.node.Position.Y < -1;

    static void TakeStairs(string nodeName)
    {
        // The stairs work in both directions, so success means a change from this level, not a
        // particular level.
        bool wasUnderground = IsUnderground;
        Tap(FindNode(nodeName).Value);
        Assert.True(WaitFor(() => IsUnderground != wasUnderground && Marker.main.unlocked, 30), $"{nodeName} does not change the level");
        Stage.Play(2);
    }

    [Theory]
    [InlineData("", false, 1)]
    [InlineData("met-joseph+lamp-given", true, 2)]
    [InlineData(Night, true, 3)]
    [InlineData(Night + "+left-gas-station+met-reradoruvi+heard-about-television+ravida-limp+raverav-companion", true, 6)]
    public void PlayerCanContinueAfterRandomInput(string variables, bool startsUnderground, int seed)
    {
        EnterStation(variables);
        Stage.Play(1);
        if (startsUnderground) TakeStairs("GasStationEntrance");
        TapRandomly(seed, () => EnterStation(variables));
        FinishConversation();
        ExpectPlayerCanMove();
        Stage.Play(2);
        if (IsUnderground) TakeStairs("GasStationStaircase");

        Choose("Seated", "Joseph");
        Assert.True(WaitFor(() => DialogManager.main.dialogRunning, 5), "The conversation with Joseph does not start");
        FinishConversation();
        ExpectPlayerCanMove();
        // Asks the game state and not the row's variables, since the random taps may have moved
        // the story on.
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
