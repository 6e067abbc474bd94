using Clv;

namespace Tests.Locations;

public class WanderTests : TapStage
{
    [Theory]
    [InlineData("Overworld", 2)]
    [InlineData("HardWinterWreck", 18)]
    [InlineData("HighwayAirplane", 18)]
    [InlineData("BarberShop", 3)]
    public void After500TapsOneCanStillGoOn(string scene, int seed)
    {
        TapAnywhere(scene, seed);
        HearOut();
        Stage.Play(4);
        // The last of them did not happen to lead elsewhere.
        Assert.Equal(scene, Stage.SceneName);
        Assert.True(WaitFor(() => Actor.current == null && Marker.main.unlocked, 20), $"{Actor.current} keeps the player; locks {Marker.main.lockCount}");
        foreach (float x in (float[])[0.2f, 0.8f])
        {
            var before = Marker.main.followerPosition;
            Tap(new Vector2(x, 0.4f) * Screen);
            Stage.Play(3);
            Assert.True(Vector3.Distance(before, Marker.main.followerPosition) > 0.5f, $"Nobody goes anywhere from {before}");
        }
    }
}
