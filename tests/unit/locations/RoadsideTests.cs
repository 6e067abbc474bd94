/*
 * Checks smaller scenes along the road: the wreck with its shadows and dog, the airplane on the
 * highway, the bystanders at the crater and the light of the barber shop. The shadow test builds
 * its own few nodes, while the others load a whole scene with Stage.Enter and assert that this
 * succeeded. Movement is judged by sampling values over several short periods of play.
 */
using Clv;
using Tests.State;

namespace Tests.Locations;

public class RoadsideTests : StoryStage
{
    [Theory]
    [InlineData(0, 3.9f)]       // on the road: pulled back slightly towards the light
    [InlineData(1.5f, 5.4f)]
    [InlineData(-1.5f, 5.4f)]
    public void ShadowMovesAwayFromLightWithHeightAboveOrBelowRoad(float height, float distance)
    {
        // Assigned inside the callback that builds the scene, and needed after it.
        Node shadow = null;
        Stage.Build(() =>
        {
            var litObject = new Node("Thing") { LocalPosition = new Vector3(0, height, 4) };
            shadow = new Node("Shadow");
            new Node("Shadows").Add(new HardWinterWreckShadow { origin = new Node("Light"), spots = [new HardWinterWreckShadowSpot { origin = litObject, shadow = shadow }] });
        });
        Stage.Step();
        // The light is at the origin and the object 4 units away along Z. The shadow stays at
        // height 0, and the object's distance from the road is added whatever its sign: 3.9 + 1.5
        // = 5.4.
        Assert.True(Vector3.Distance(new Vector3(0, 0, distance), shadow.Position) < 0.001f);
        Assert.True(Vector3.Distance(Axis.Forward, shadow.Forward) < 0.001f);
    }

    [Fact]
    public void DogIsAvailableAfterPlayerHasComeNear()
    {
        Assert.True(Stage.Enter("HardWinterWreck"));
        Stage.Play(0.2f);
        var dog = Stage.Find("ActorDog").Get<Actor>();
        Assert.True(dog.suppress);
        Marker.main.Warp(new Vector3(0, 0, 1));
        // Time has to pass after each warp, or the scene would never notice the first position.
        Stage.Play(0.2f);
        Marker.main.Warp(new Vector3(8, 0, 7));
        Stage.Play(0.2f);
        Assert.False(dog.suppress);
        Assert.True(GameStateManager.CheckCondition("visited-hard-winter-wreck"));
    }

    [Fact]
    public void AirplaneMovesInSurgesAndKeepsMoving()
    {
        Assert.True(Stage.Enter("HighwayAirplane"));
        Stage.Step();
        var airplane = Stage.Find("Highway").Get<HighwayAirplane>();
        // Both start outside the expected range of 0.25 to 0.5, so the first sample replaces them.
        float minSpeed = 1, maxSpeed = 0;
        for (int i = 0; i < 20; i++)
        {
            float previousTime = airplane.time;
            Stage.Play(0.1f, 0.1f);
            // Speed is the progress of the airplane's own time per second played, so 0.5 means
            // half speed.
            minSpeed = MathF.Min(minSpeed, (airplane.time - previousTime) / 0.1f);
            maxSpeed = MathF.Max(maxSpeed, (airplane.time - previousTime) / 0.1f);
        }
        Assert.Equal((0.25, 0.5), (Math.Round(minSpeed, 2), Math.Round(maxSpeed, 2)));
        Assert.True(airplane.root.LocalPosition.Z < -19);
        Stage.Play(54, 0.1f);
        // Proves that the slow phases do not add up to a standstill: the airplane has come from
        // beyond -19 to just past 0.
        Assert.InRange(airplane.root.LocalPosition.Z, 0, 2);
    }

    /// <summary>At each of these positions some bystanders watch the player character, and every bystander does at one of them at least.</summary>
    [Fact]
    public void EveryCraterBystanderWatchesPlayerFromSomePosition()
    {
        Assert.True(Stage.Enter("MeteorCrater"));
        Stage.Play(0.2f);
        var bystanders = Stage.FindAll<MeteorCraterBystander>();
        var turned = new HashSet<MeteorCraterBystander>();
        foreach (float x in (float[])[-6.5f, -2, 1.7f])
        {
            Marker.main.Warp(new Vector3(x, 0, -1.5f));
            Stage.Play(4);
            var watching = bystanders.FindAll(bystander => bystander.isWatching);
            // At least one has to watch, but never all five, so the reaction must depend on where
            // the player stands.
            Assert.InRange(watching.Count, 1, 4);
            // Collects the bystanders over all positions, and the set counts one who watches twice
            // only once.
            turned.UnionWith(watching);
        }
        Assert.Equal(5, turned.Count);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(4)]
    [InlineData(6.4f)]      // the light is just passing, and has to finish first
    [InlineData(12)]
    public void BarberShopLightTurnsWhenScriptCallsIt(float seconds)
    {
        Assert.True(Stage.Enter("BarberShop"));
        Stage.Play(seconds);
        BlockingManager.main.QueueScript("Light Message Turn ComeRound");
        Stage.Play(0.1f);
        float maxIntensity = 0;
        for (int i = 0; i < 35; i++)
        {
            Stage.Play(0.1f);
            // The beam brightens and fades, so its peak is searched in steps of a tenth of a
            // second.
            maxIntensity = MathF.Max(maxIntensity, Stage.Find("Round/Beam").Get<Light>().intensity);
        }
        Assert.InRange(maxIntensity, 4, 5);
        // Both clips must be at the same point of their round. The remainder ignores full rounds:
        // times of 19 and 37 both give 1.
        Assert.Equal(Stage.Find("Lighthouse").Get<ClipPlayer>().States[0].Time % 18, Stage.Find("Round").Get<ClipPlayer>().States[0].Time % 18, 3);
    }
}
