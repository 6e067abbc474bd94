using Clv;

namespace Tests.Locations;

public class RestaurantTests : TapStage
{
    const string Here = "four:restaurant-arrived=true";

    /// <summary>One gets everywhere on foot, and the view rises with whoever climbs.</summary>
    [Theory]
    [InlineData(3.7f, 1, -0.1f, 1, 1)]
    [InlineData(0, 2.5f, 1.1f, 2, 3.5f)]
    [InlineData(-3.2f, 7, 0.5f, 6, 8)]
    [InlineData(1.2f, 10, 0, 10, 10)]
    public void TheViewRisesWithWhoeverClimbs(float x, float y, float z, float lowest, float highest)
    {
        Come("Restaurant", Here);
        Marker.main.Warp(new Vector3(x, y, z));
        Assert.InRange(RestaurantCamera.main.GetPlayerAltitude(), lowest, highest);
        foreach (string place in (string[])["Stage", "Upstairs", "Balcony"])
        {
            var path = new NavPath();
            Assert.True(Navigation.Path(Marker.main.followerPosition, Stage.Find("/Places/" + place).Position, path) && path.complete, place + ": " + string.Join(" ", path.corners));
        }
    }
}
