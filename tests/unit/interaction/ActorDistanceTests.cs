/*
 * Compares the box volumes of actors with the navigable ground around them, scene by scene. One
 * test walks from the middle of a volume along negative Z, towards the camera, and requires the
 * volume to reach the last ground found. The other samples a grid in front of the actor and
 * requires the ground there to be inside the volume or close to it.
 */
using Clv;

namespace Tests.Interaction;

/// <summary>Checks that actors are offered to a player character who stands in front of them.</summary>
public class ActorDistanceTests : PlayerStage
{
    [Theory]
    [InlineData("GasStation", "Joseph Hound Truck Entrance")]
    [InlineData("HighwayAirplane", "Truck")]
    [InlineData("DavivurValleyIntro", "Headlights Truck Sign Arch")]
    [InlineData("DavivurMinePortal", "Raverav Microphone Tags")]
    [InlineData("DavivurMineRemains", "Telephone Tram Stairs")]
    [InlineData("DavivurValleyOutro", "Truck Shack")]
    public void ActorVolumeReachesFrontEdgeOfGround(string sceneName, string actorNames)
    {
        const float Body = 0.3f, Step = 0.1f;
        EnterScene(sceneName);
        foreach (string actorName in actorNames.Split(' '))
        {
            var volume = Stage.Find("Actor" + actorName).Get<BoxCollider>();
            var position = volume.node.PointToWorld(volume.centre);
            // Half the depth and the body's 0.3 are taken off: a centre at 2 and a depth of 3 give
            // 2 - 1.5 - 0.3 = 0.2.
            float volumeFront = position.Z - volume.size.Z / 2 - Body;
            // Move as close to the camera as there is ground.
            while (Navigation.FindNearest(position, out var hit, 2) && Vector2.Distance(new(hit.Point.X, hit.Point.Z), new(position.X, position.Z)) < Step) position.Z -= Step;
            // The loop stops one step beyond the last ground, so Step is added back.
            Assert.True(position.Z + Step > volumeFront, $"{actorName} ends at {volumeFront}, its ground at {position.Z}");
        }
    }

    [Theory]
    [InlineData("GasStation", "Table Computer BasementSign Breaker")]
    [InlineData("HardWinterWreck", "Dog")]
    [InlineData("VorozedFarm", "Chest")]
    public void ActorVolumeCoversGroundNearActor(string sceneName, string actorNames)
    {
        const float MaxSideOffset = 0.5f, MaxDistance = 2.5f, Step = 0.25f;
        EnterScene(sceneName);
        foreach (string actorName in actorNames.Split(' '))
        {
            var actor = Stage.Find("Actor" + actorName).Get<Actor>();
            var (actorPosition, volume) = (actor.GetPosition(), actor.Get<BoxCollider>());
            int reachablePoints = 0;
            for (float x = -MaxSideOffset; x <= MaxSideOffset; x += Step)
                for (float z = 0; z <= MaxDistance; z += Step)
                {
                    var point = new Vector3(actorPosition.X + x, volume.node.Position.Y - 0.9f, actorPosition.Z - z);
                    if (!Navigation.FindNearest(point, out var ground, 0.2f, ~(int)NavMeshLayer.NoMarker)) continue;
                    reachablePoints++;
                    // Negative inside the box and positive outside, for each axis: 1.2 from the
                    // centre of a box 2 wide gives 0.2, which passes. Height is ignored.
                    var distanceOutside = Vector3.Abs(volume.node.PointToLocal(ground.Point) - volume.centre) - volume.size / 2;
                    Assert.True(MathF.Max(distanceOutside.X, distanceOutside.Z) < 0.3f, $"{actorName} isn't offered at {ground.Point}");
                }
            // Points without ground are skipped, so without this count an actor with no ground at
            // all would pass.
            Assert.True(reachablePoints > 0, $"No reachable point near {actorName}");
        }
    }
}
