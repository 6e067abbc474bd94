/*
 * Taps around the farm from three points of the story, then expects either that the act ends with
 * a change of scene or that the player can still walk.
 */
using Clv;
using static Walks.Sight;

namespace Tests.Locations;

public class VorozedFarmWanderTests : VorozedFarmStage
{
    [Theory]
    [InlineData("", 1)]
    [InlineData(Alone, 2)]
    [InlineData(Two, 3)]
    public void After500TapsThePlayerIsFreeOrTheActIsOver(string story, int seed)
    {
        Come(story);
        TapAnywhere(seed, () => Come(story));
        HearOut();
        // Whoever has found out how the act ends sees it end.
        if (Holds("vorozed-farm-tunetv"))
        {
            Assert.True(WaitFor(() => Stage.SceneName != "VorozedFarm", 120), string.Join(" / ", Texts()));
            return;
        }
        ExpectFreedom();
        var before = Ravida.Position;
        Assert.True(WaitFor(() =>
        {
            // The target changes sides every two seconds, so an obstacle on one side does not fail
            // the test.
            Marker.main.Drop(before + 2 * Axis.Right * (Clock.Time % 4 < 2 ? 1 : -1), true);
            return Vector3.Distance(before, Ravida.Position) > 0.5f;
        }, 8), $"Nobody goes anywhere from {before}");
    }
}
