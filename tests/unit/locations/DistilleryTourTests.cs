/*
 * Plays through the end of the distillery visit on the real "Distillery" scene and checks the
 * bottling line, the shuttle, the truck tour and the closing scene. Each test enters the scene
 * with a string of saved variables that places the story before or after the tour. It then pushes
 * the story on by raising events or by moving characters with SnapTo and Marker.Drop, and lets
 * game time pass with Stage.Step, Stage.Play or WaitFor. Results are read from the scene's
 * singletons and from the game state, so the scene must be entered before any singleton is used.
 */
using Clv;

namespace Tests.Locations;

/// <summary>The bottling line, the truck tour and the ending of the distillery.</summary>
public class DistilleryTourTests : PlayerStage
{
    /// <summary>
    /// Conditions are joined with "+", each as scope:name=value. The last value, "Parked", is also
    /// a search text: tests replace it to put the shuttle at another waypoint, so renaming it here
    /// would quietly turn those replacements into no-ops.
    /// </summary>
    const string BeforeTour = "three:raverav-companion=true+three:distillery-completed-graveyard=true+three:distillery-met-vidizazov=true+three:distillery-saw-storage=true+three:distillery-saw-carts=true+three:distillery-shuttle-waypoint=Parked";
    const string AfterTour = BeforeTour + "+three:distillery-completed-truck-sequence=true+three:distillery-tour-completed=true+three:distillery-returned-hardhats=true";

    /// <summary>
    /// Looked up anew on each access, so it can't hold on to the ending of a scene that an earlier
    /// test entered.
    /// </summary>
    static DistilleryEnding Ending => DistilleryEnding.main;

    /// <summary>Each row passes all stops with the right fill, cap and label, and nothing blocks the line.</summary>
    [Fact]
    public void BottleRowsCompleteTheirCycle()
    {
        EnterScene("Distillery", BeforeTour);
        var line = DistilleryBottling.main;
        line.Unpause();
        var initialStops = line.bottles.Select(row => row.stop.index).ToArray();
        var steps = new int[line.bottles.Length];
        var last = initialStops.ToArray();
        // Runs until the slowest row has changed stops as many times as the line has stops, which
        // is one full round. The cap of 14,400 steps turns a blocked line into a failed assertion
        // instead of an endless loop.
        for (int frame = 0; frame < 60 * 240 && steps.Min() < line.stops.Count; frame++)
        {
            Stage.Step();
            for (int i = 0; i < steps.Length; i++)
            {
                var row = line.bottles[i];
                // A row is checked just in the step in which its stop changes, so fill and
                // visibility must already be right when it sets off for the new stop.
                if (row.stop.index == last[i]) continue;
                last[i] = row.stop.index;
                steps[i]++;
                // Expected look by stop index: at 3 the bottles are empty and bare, at 4 they are
                // full (1, 0), at 6 the visibility is 1 and from 9 on it is 2. When the index
                // wraps to 0, both must be back at 0.
                float fill = row.stop.index > 3 ? 1 : 0, visibility = row.stop.index > 8 ? 2 : row.stop.index > 5 ? 1 : 0;
                Assert.True(row.fill == fill && row.visibility == visibility, $"{row.fill} {row.visibility} on the way to {row.stop.index}");
            }
        }
        Assert.True(steps.Min() >= line.stops.Count, string.Join(" ", steps));
    }

    [Fact]
    public void ShuttleHeadlightsStayOffAfterTour()
    {
        EnterScene("Distillery", AfterTour + "+three:distillery-darkness=100");
        Stage.Play(2);
        Assert.Equal(0, DistilleryShuttle.main.lights);
    }

    /// <summary>If the player waits, the game takes the drink.</summary>
    [Theory]
    [InlineData(true, false)]
    [InlineData(false, false)]
    [InlineData(false, true)]
    public void DrinkIsTakenExactlyOnce(bool isTakenByPlayer, bool usesGamepad)
    {
        EnterScene("Distillery", AfterTour);
        int drinkCount = 0;
        EventManager.AddEventListener("ravida-shot", () => drinkCount++);
        // Putting Vidizazov on his stand is what sets off the ending here, as AfterTour already
        // meets the story's conditions.
        Stage.Find("/Vidizazov").Get<CharacterManager>().SnapTo(Ending.vidizazovStand);
        Assert.True(WaitFor(() => Ending.endingHasStarted, 2));
        Assert.True(WaitFor(() => DialogManager.main.dialogRunning, 20));
        FinishConversation();
        // One step of stick input makes the gamepad the device in use before the drink's tab
        // opens. The stick is then released so that it doesn't go on steering.
        if (usesGamepad)
        {
            Devices.Gamepad = new GamepadState();
            Devices.Gamepad.LeftStick = new Vector2(0, 1);
            Stage.Step();
            Devices.Gamepad.LeftStick = default;
        }
        Assert.True(WaitFor(() => Ending.drinkActor.tab?.GetOpenedState() == true, 15));
        if (isTakenByPlayer)
        {
            Stage.Play(1);
            Ending.drinkActor.OnTabAction("Down");
        }
        Assert.True(WaitFor(() => drinkCount > 0, 60));
        // The flag is expected when the game takes the drink, not when the player does, hence the
        // negation.
        Assert.Equal(!isTakenByPlayer, GameStateManager.CheckCondition("temp:drink-was-taken", false));
        // Half a minute more gives a second "ravida-shot" time to show up. Waiting for the first
        // one alone couldn't reveal a duplicate.
        Stage.Play(30);
        Assert.Equal(1, drinkCount);
        Assert.True(Ending.endingTime > 0.9f, $"{Ending.endingTime}");
        FinishConversation();
        Assert.True(WaitFor(() => Stage.SceneName != "Distillery", 20));
    }

    /// <summary>The ending needs the end of the tour, and doesn't restart when the player character comes back to the altar.</summary>
    [Fact]
    public void EndingStartsOnlyOnceAfterTour()
    {
        EnterScene("Distillery", BeforeTour);
        var host = Stage.Find("/Vidizazov").Get<CharacterManager>();
        host.SnapTo(Ending.vidizazovStand);
        Stage.Play(2);
        // Standing at the altar isn't enough while the tour is incomplete. The same position then
        // starts the ending once the event below has been raised.
        Assert.False(Ending.endingHasStarted);
        EventManager.TriggerEvent("end-tour-end-conversation");
        Stage.Play(4);
        float previousTime = Ending.endingTime;
        Assert.True(previousTime > 0);
        // Moves the host away and back after the ending has begun. A restart would set endingTime
        // back, so after one second it would be below the value stored before.
        host.SnapTo(new Vector3(4, 0, -6), Axis.Forward);
        Stage.Play(0.2f);
        host.SnapTo(Ending.vidizazovStand);
        Stage.Play(1);
        Assert.True(Ending.endingTime > previousTime);
    }

    [Fact]
    public void LeavingShuttleAtAltarDoesNotSkipReturnOfHardhats()
    {
        // Starts with the shuttle at the left gate and the truck sequence done, but with neither
        // the tour completed nor the hard hats returned. Both flags must then be earned in that
        // order.
        EnterScene("Distillery", BeforeTour.Replace("Parked", "Left gate") + "+three:distillery-completed-truck-sequence=true");
        EventManager.TriggerEvent("mount-shuttle");
        var shuttle = DistilleryShuttle.main;
        Assert.True(WaitFor(() => shuttle.drivable, 14));
        shuttle.SetTarget(Stage.Find("/BlockingAltar").Position);
        Stage.Play(8);
        EventManager.TriggerEvent("dismount-shuttle");
        Assert.True(WaitFor(() => DialogManager.main.dialogRunning, 20));
        FinishConversation();
        Assert.True(GameStateManager.CheckCondition("distillery-tour-completed", false));
        Marker.main.Drop(Stage.Find("/Entrance").Position);
        Assert.True(WaitFor(() => DialogManager.main.dialogRunning, 30));
        // The conversation at the entrance returns the hard hats. The ending must still be waiting
        // at this point, although the tour is already complete.
        Assert.True(GameStateManager.CheckCondition("distillery-returned-hardhats", false) && !Ending.endingHasStarted);
        Stage.Play(3);
        Assert.Equal("Last lamp", DistilleryShuttleWaypoint.GetClosestWaypoint().name);
    }

    /// <summary>Returning the hard hats has moved the shuttle beyond the barrier, but not the characters.</summary>
    [Fact]
    public void ResumingAfterReturnOfHardhatsKeepsCharactersInsideBarrier()
    {
        // AfterTour contains BeforeTour, so the waypoint can be replaced in it too.
        EnterScene("Distillery", AfterTour.Replace("Parked", "Last lamp"));
        Stage.Play(1);
        Assert.Equal("Last lamp", DistilleryShuttleWaypoint.GetClosestWaypoint().name);
        foreach (string name in (string[])["/Vidizazov", "/Ravida", "/Raverav"]) Assert.InRange(Stage.Find(name).Position.X, 0, 10);
    }

    /// <summary>The wipers finish their stroke, and Vidizazov gets out, before the truck is no longer updated.</summary>
    [Fact]
    public void TruckTourEndsAfterVidizazovHasLeftCab()
    {
        EnterScene("Distillery", BeforeTour);
        Stage.Play(1);
        foreach (string eventName in (string[])["start-truck-tour", "truck-tour-enter", "truck-tour-enter", "truck-tour-wipers-on"]) EventManager.TriggerEvent(eventName);
        var truck = DistilleryTruckTour.main;
        // Waits until the wipers are in mid-stroke and Vidizazov is in the cab. Tearing down
        // earlier would let the checks below pass without anything having been wound back.
        Assert.True(WaitFor(() => truck.vidizazovInside && truck.wipersPosition > 0.3f, 60));
        EventManager.TriggerEvent("tear-down-truck-tour");
        EventManager.TriggerEvent("end-truck-tour");
        Assert.True(WaitFor(() => !truck.tourActive, 30));
        // Once tourActive is false the truck is no longer updated, so whatever is unfinished then
        // would stay that way: wipers at rest, door closed, player outside and the marker free.
        Assert.True(truck.wipersPosition == 0 && truck.doorTime < 0.05f && !truck.insideTruck && !Marker.main.locked);
        Assert.Equal(0, truck.vidizazovRoot.LocalPosition.Y, 0.01f);
        Assert.True(GameStateManager.CheckCondition("distillery-completed-truck-sequence", false));
    }
}
