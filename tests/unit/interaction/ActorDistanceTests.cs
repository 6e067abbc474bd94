using Clv;

namespace Tests.Interaction;

/// <summary>Checks that actors are available wherever a player would expect it.</summary>
public class ActorDistanceTests : PlayerStage
{
    [Theory]
    [InlineData("GasStation", "Joseph Hound Truck Entrance")]
    [InlineData("HighwayAirplane", "Truck")]
    [InlineData("DavivurValleyIntro", "Headlights Truck Sign Arch")]
    [InlineData("DavivurMinePortal", "Raverav Microphone Tags")]
    [InlineData("DavivurMineRemains", "Telephone Tram Stairs")]
    [InlineData("DavivurValleyOutro", "Truck Shack")]
    public void WhoStandsInFrontOfAThingGetsItsSign(string scene, string things)
    {
        const float Body = 0.3f, Step = 0.1f;
        EnterScene(scene);
        foreach (string thing in things.Split(' '))
        {
            var reach = Stage.Find("Actor" + thing).Get<BoxCollider>();
            var place = reach.node.PointToWorld(reach.center);
            float front = place.Z - reach.size.Z / 2 - Body;
            // Move as close to the camera as there is ground.
            while (Navigation.FindNearest(place, out var ground, 2) && Vector2.Distance(new(ground.Point.X, ground.Point.Z), new(place.X, place.Z)) < Step) place.Z -= Step;
            Assert.True(place.Z + Step > front, $"{thing} ends at {front}, its ground at {place.Z}");
        }
    }

    [Theory]
    [InlineData("GasStation", "Table Computer BasementSign Breaker")]
    [InlineData("HardWinterWreck", "Dog")]
    [InlineData("VorozedFarm", "Chest")]
    public void WhoStandsRightAtAThingIsWithinItsReach(string scene, string things)
    {
        const float Aside = 0.5f, Near = 2.5f, Step = 0.25f;
        EnterScene(scene);
        foreach (string thing in things.Split(' '))
        {
            var actor = Stage.Find("Actor" + thing).Get<Actor>();
            var (seen, reach) = (actor.GetPosition(), actor.Get<BoxCollider>());
            int places = 0;
            for (float x = -Aside; x <= Aside; x += Step)
                for (float z = 0; z <= Near; z += Step)
                {
                    var place = new Vector3(seen.X + x, reach.node.Position.Y - 0.9f, seen.Z - z);
                    if (!Navigation.FindNearest(place, out var ground, 0.2f, ~(int)NavMeshLayer.NoMarker)) continue;
                    places++;
                    var there = Vector3.Abs(reach.node.PointToLocal(ground.Point) - reach.center) - reach.size / 2;
                    Assert.True(MathF.Max(there.X, there.Z) < 0.3f, $"{thing} isn't offered at {ground.Point}");
                }
            Assert.True(places > 0, $"Nobody can stand at {thing}");
        }
    }
}
