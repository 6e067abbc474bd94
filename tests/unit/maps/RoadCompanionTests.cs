/*
 * Enters the scene "OverworldActThree" and checks what happens around the truck: the breakdown,
 * the place of the motorcycle, the way to the barricade and the order of counted turns. Each test
 * begins with Open, which applies the story variables, plays half a second and only then looks up
 * the two nodes, so truck and bike must not be used earlier. After that a test drops the marker,
 * raises an event or logs turns, and plays on until the expected state shows.
 */
using Clv;

namespace Tests.Maps;

/// <summary>Events and companions on the road map of act 3.</summary>
public class RoadCompanionTests : PlayerStage
{
    Node truck, bike;

    void Open(string variables)
    {
        EnterScene("OverworldActThree", variables);
        Stage.Play(0.5f);
        truck = Stage.Find("Truck");
        bike = Stage.Find("Bike");
    }

    [Fact]
    public void BreakdownWaitsForEndOfConversation()
    {
        Open("");
        var conversation = DialogManager.main.Conversation(new TextAsset("Talk", "<conversation><scene name=\"intro\" nextScene=\"end\"><line>Go on.</line></scene></conversation>"));
        OverworldTruck.main.relativeOdometer = 100;
        Stage.Play(4);
        // The odometer already stands at 100, but the open conversation must hold the breakdown
        // back for these four seconds. Once it is removed, the lock has one second to appear.
        Assert.False(Actor.suppressAll);
        DialogManager.main.RemoveConversation(conversation);
        Assert.True(WaitFor(() => Actor.suppressAll, 1));
        Assert.True(WaitFor(() => DialogManager.main.dialogRunning, 3));
        EventManager.TriggerEvent("end-breakdown-conversation");
        Stage.Play(1.1f);
        Assert.Equal("breakdown", GameStateManager.GetGameVar("overworld-location").ToString());
        Assert.Equal(0, Vector3.Distance(truck.Position, OverworldLocationList.GetBreakdownPosition().Value), 0.01f);
    }

    [Fact]
    public void MotorcycleStaysNearTruckAheadAndBehind()
    {
        Open("three:breakdown-happened=true+three:overworld-location=breakdown+three:breakdown-position=|-30,0,-5.2");
        Marker.main.Drop(new Vector3(27, 0, 2), true, true);
        int ahead = 0, behind = 0, changes = 0;
        bool wasAhead = false;
        for (int i = 0; i < 40 * 60; i++)
        {
            Stage.Step();
            var offset = bike.Position - truck.Position;
            Assert.True(offset.Length() < 7);
            // The dot product with the unit direction of travel gives the signed distance along
            // the road, positive when the motorcycle is ahead. Values within 0.4 of zero are
            // skipped, so small movements beside the truck do not count as overtaking.
            float along = Vector3.Dot(offset, truck.Get<NavAgent>().velocity.Normalized());
            if (MathF.Abs(along) < 0.4f) continue;
            if (along > 0) ahead++;
            else behind++;
            if (along > 0 != wasAhead) changes++;
            wasAhead = along > 0;
        }
        Assert.True(ahead > 300 && behind > 300 && changes > 5, $"ahead {ahead}, behind {behind}, changes {changes}");
    }

    /// <summary>The motorcycle leads the way until the player character has talked to Ruvod after the song.</summary>
    [Theory]
    [InlineData("", true)]
    [InlineData("+three:lower-room-talked-to-ruvod-after-song=true", false)]
    public void MotorcycleLeadsToTavernUntilTalkAfterSong(string laterVariable, bool leads)
    {
        Open("three:breakdown-happened=true+three:overworld-location=breakdown+three:breakdown-position=|-13,0,-8.4" + laterVariable);
        Stage.Play(6);
        var tavern = Stage.Find("Places/TavernActThree");
        // Both cases are strict: with leads false, the motorcycle must be at least 0.5 away from
        // the tavern.
        Assert.Equal(leads, Vector3.Distance(bike.Position, tavern.Position) < 0.5f);
    }

    [Fact]
    public void DrivingRoundFromTavernLeadsToBarricade()
    {
        Open("three:breakdown-happened=true+three:lower-room-talked-to-ruvod-after-song=true+three:overworld-location=TavernActThree");
        // Each point must be reached to within 0.8 before the next mark is dropped, which makes
        // the truck take the round way instead of a direct path to the last mark.
        foreach (var (x, z) in new[] { (-17f, -2f), (10f, -1f), (8f, -9f) })
        {
            var turnPosition = new Vector3(x, 0, z);
            Marker.main.Drop(turnPosition, true, true);
            Assert.True(WaitFor(() => Vector3.Distance(truck.Position, turnPosition) < 0.8f, 40));
        }
        Marker.main.Drop(new Vector3(-9, 0, -11), true, true);
        Assert.True(WaitFor(() => Stage.SceneName == "Barricade", 40));
    }

    [Theory]
    [InlineData("1 2 3 4", 4)]
    [InlineData("1 2 4 1 2 3 4", 4)]
    [InlineData("1 2 1 2 3 4", 0)]
    public void TurnsCountOnlyInRightOrder(string turns, int expectedLastTurn)
    {
        Open("three:lower-room-talked-to-ruvod-after-song=true");
        foreach (string turn in turns.Split(' ')) OverworldActThreeVexelDiscovery.main.LogTurn(int.Parse(turn));
        // A wrong turn sets the count to 0 and is not itself a new start. In "1 2 1 2 3 4" the
        // second 1 resets, so the following 2, 3 and 4 do not count either. In "1 2 4 1 2 3 4" the
        // early 4 resets and the full sequence follows.
        Assert.Equal(expectedLastTurn, OverworldActThreeVexelDiscovery.main.lastTurn);
    }
}
