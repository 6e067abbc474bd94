/*
 * Checks in several scenes that the walkable ground comes close enough to the box of each named
 * thing. Starting at the centre of the box, the test walks towards lower Z in steps of 0.1 while
 * there is ground, then compares the last good place with the front of the box.
 */
using Clv;

namespace Tests.Interaction;

/// <summary>Distance counts along the picture, not into it.</summary>
public class ReachTests : TapStage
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
        Come(scene);
        foreach (string thing in things.Split(' '))
        {
            var reach = Stage.Find("Actor" + thing).Get<BoxCollider>();
            var place = reach.node.PointToWorld(reach.center);
            // The near face of the box, less the room a body takes: centre 2 and depth 1 give 1.2.
            float front = place.Z - reach.size.Z / 2 - Body;
            // As far towards the one who looks as there is ground under it.
            while (Navigation.Nearest(place, out var ground, 2) && Vector2.Distance(new(ground.Point.X, ground.Point.Z), new(place.X, place.Z)) < Step) place.Z -= Step;
            // The loop stops one step too far, so Step is added back.
            Assert.True(place.Z + Step > front, $"{thing} ends at {front}, its ground at {place.Z}");
        }
    }
}
