using Clv;

namespace Tests.Maps;

public class RoadStopTests : PlayerStage
{
    /// <summary>Pictures lie beside the road, so the truck drives to the nearest point of any road.</summary>
    [Theory]
    [InlineData("Overworld")]
    [InlineData("OverworldActTwo")]
    [InlineData("OverworldActThree")]
    public void TapOnPictureOfLocationLeadsToItsStop(string scene)
    {
        // One of the roads is only on the map under this condition.
        EnterScene(scene, "vorozed-farm-weaver-gone");
        var map = Stage.FindFirst<OverworldTrigger>();
        var stops = Stage.FindAll<Actor>(inactive: true).FindAll(actor => actor.node.name == "Stop");
        Assert.NotEmpty(stops);
        Assert.All(stops, stop =>
        {
            var roadPoint = map.GetNearestVertex(stop.node.Parent.Find("Picture").Position);
            float distance = Vector3.Distance(roadPoint, stop.node.Position);
            Assert.True(distance < stop.Get<SphereCollider>().radius, $"{stop.node.Parent.name}: the truck stops {distance:0.0} m away from the stop");
        });
    }
}
