/*
 * Checks the distillery's shuttle from boarding to getting off, including interrupted boarding, a
 * shuttle that is stuck, and the saving of its place. The constructor enters the scene from a save
 * in which the shuttle is parked. Board must succeed before a test can set a target, because the
 * shuttle is drivable only with everyone seated. Tests that empty the shuttle end with
 * ExpectOnFoot, mostly followed by another Board, to show that no state of the last ride is left
 * over.
 */
using Clv;

namespace Tests.Locations;

/// <summary>The shuttle: driving, boarding, and restoring its position.</summary>
public class DistilleryShuttleTests : PlayerStage
{
    static DistilleryShuttle Shuttle => DistilleryShuttle.main;
    static DistilleryShuttleInteraction Interaction => DistilleryShuttleInteraction.main;
    static CharacterManager Raverav => Stage.Find("Raverav").Get<CharacterManager>();

    public DistilleryShuttleTests()
    {
        Begin();
        foreach (string name in (string[])["completed-graveyard", "met-vidizazov", "saw-storage", "saw-carts"]) GameStateManager.SetGameVar("three:distillery-" + name, true);
        GameStateManager.SetGameVar("three:distillery-shuttle-waypoint", "Parked");
        GlobalPersistentState.saveGame.Commit();
        Assert.True(Stage.Enter("Distillery"));
        Stage.Play(1);
    }

    static void Board()
    {
        EventManager.TriggerEvent("mount-shuttle");
        Assert.True(WaitFor(() => Shuttle.drivable, 14), "Not all characters are seated");
    }

    static void PlaceShuttle(float x, float z, float heading) => Shuttle.WarpTo(new Vector3(x, 0, z), Rotations.FromAxisAngle(Axis.Up, heading));

    /// <summary>Checks that everyone is on foot, and can get on again.</summary>
    static void ExpectOnFoot()
    {
        // Control may come back some time after the event, so this waits first. The counters,
        // camera, navigation, offered action and scene nodes are then compared at once and have to
        // agree.
        Assert.True(WaitFor(() => Marker.main.unlocked && !Interaction.actor.suppress, 12), $"The passengers cannot walk, still seated: {Shuttle.loadedPassengers} of {Shuttle.totalPassengers}");
        Assert.Equal((0, 0), (Shuttle.loadedPassengers, Shuttle.totalPassengers));
        Assert.False(Shuttle.drivable || DistilleryCameraRig.main.shuttleMounted || DistilleryNavigation.main.shuttleMounted);
        Assert.True(Interaction.mountAction.IsActive && !Interaction.dismountAction.IsActive);
        Assert.True(Stage.Find("On foot") != null && Stage.Find("On the cart") == null);
    }

    [Theory]
    [InlineData("ahead", 30, 0, 14, false)]
    [InlineData("straight behind", 40, 180, 6, true)]
    [InlineData("behind, and too far to back up", 30, 180, 14, false)]
    [InlineData("beside it, where it cannot turn to", -6, -90, 3.4f, false)]
    public void ShuttleReachesTargetInAnyDirection(string description, float x, float angle, float distance, bool drivesBackwards)
    {
        Board();
        PlaceShuttle(x, -5, 90);
        // The shuttle heads for 90 degrees and the angle is added to that, so 180 puts the target
        // straight behind it, at 270.
        var target = Shuttle.node.Position + Rotations.FromAxisAngle(Axis.Up, 90 + angle).Rotate(Axis.Forward) * distance;
        Shuttle.SetTarget(target);
        // A condition for the test itself: the rows must use targets that the shuttle can accept.
        Assert.False(Shuttle.InBlindSpot(Shuttle.inputPosition), "The target is inside the turning circle");
        float minSpeed = 0;
        // Without this step, the shuttle might still be idling from before, and the wait would end
        // at once.
        Stage.Step();
        Assert.True(WaitFor(() =>
        {
            minSpeed = MathF.Min(minSpeed, Shuttle.speed);
            return Shuttle.idling;
        }, 25), description + ": the shuttle does not stop");
        Assert.InRange(Vector3.Distance(Shuttle.node.Position, target), 0, 3.2f);
        // Speeds between -1 and 0 do not count as driving backwards, so a slight roll back is
        // tolerated.
        Assert.Equal(drivesBackwards, minSpeed < -1);
        Assert.True(Shuttle.drivable);
    }

    [Fact]
    public void StuckShuttleReturnsToRoadWithoutPassengers()
    {
        Board();
        // This is the centre of the pen. The inner faces of its side fences are at X = 2.2 and
        // -2.2, and the other two fences reach from -1.5 to 1.5, which leaves gaps of 0.7 at the
        // corners.
        PlaceShuttle(0, 42.6f, 270);
        // A pen with gaps that are too narrow for the shuttle.
        foreach (var (x, z, width, depth) in ((float, float, float, float)[])[(-2.4f, 42, 0.4f, 5), (2.4f, 42, 0.4f, 5), (0, 44.6f, 3, 0.4f), (0, 40.4f, 3, 0.4f)])
            new Node("Fence") { Position = new Vector3(x, 0.5f, z) }.Add(new NavObstacle { size = new Vector3(width, 1, depth) });
        bool isReset = false;
        EventManager.AddEventListener("shuttle-hard-reset", () => isReset = true);
        for (int i = 0; i < 40 && !isReset; i++)
        {
            // The target lies outside the pen and is set again each second, as long as the shuttle
            // accepts it, until the reset happens.
            if (Shuttle.drivable) Shuttle.SetTarget(new Vector3(20, 0, 42.8f));
            Stage.Play(1);
        }
        Assert.True(isReset, $"The shuttle is not reset: {Shuttle.node.Position}, {Shuttle.agent.RemainingDistance} left, speed {Shuttle.speed}");
        ExpectOnFoot();
        Assert.Equal("Bottling hall", DistilleryShuttleWaypoint.GetClosestWaypoint().name);
        Assert.InRange(Vector3.Distance(Raverav.node.Position, Shuttle.node.Position), 0, 6);
        Board();
    }

    [Theory]
    [InlineData("Still", "90", true, 90)]
    [InlineData("Still", "rather far", true, 0)]
    [InlineData("The pub", "90", false, 90)]
    public void SavedWaypointIsRestoredIfItExists(string waypointName, string yaw, bool isKnown, float expectedYaw)
    {
        var initialPosition = Shuttle.node.Position;
        // An unknown name makes the call return false and leaves the shuttle where it is. A yaw
        // that is not a number still restores the place, with a heading of 0.
        Assert.Equal(isKnown, DistilleryShuttleWaypoint.RestoreFromStrings(waypointName, yaw));
        Assert.Equal(isKnown ? Stage.Find("Waypoints/Still").Position : initialPosition, Shuttle.node.Position);
        Assert.Equal(expectedYaw, Shuttle.node.Euler.Y, 0.1f);
    }

    [Fact]
    public void ChoosingOptionWithStickDoesNotMoveShuttle()
    {
        Board();
        var pad = Devices.Gamepad = new GamepadState();
        pad.LeftStick = new Vector2(1, 0);
        Stage.Play(2);
        Assert.InRange(Shuttle.speed, 2, 9);
        // A conversation with options starts while the player is still holding the stick.
        DialogManager.main.Conversation(Resources.Find<TextAsset>("Motor"));
        Assert.True(WaitFor(() => DialogManager.main.IsAwaitingChoice, 10));
        // The stick is still held to the side here, so the conversation itself has to stop the
        // shuttle.
        Assert.True(WaitFor(() => Shuttle.idling, 6), "The shuttle does not stop");
        var initialPosition = Shuttle.node.Position;
        // The stick returns to the centre between the pushes, so that each push is a new one for
        // the list of options.
        foreach (float y in (float[])[0, -1, 0, 1, 0])
        {
            pad.LeftStick = new Vector2(0, y);
            Stage.Play(0.6f);
        }
        Assert.Equal(initialPosition, Shuttle.node.Position);
        FinishConversation();
        pad.LeftStick = new Vector2(1, 0);
        Stage.Play(2);
        Assert.InRange(Shuttle.speed, 2, 9);
    }

    /// <summary>The direction is saved in steps of ten degrees, and must not change any further with repeated saves.</summary>
    [Theory]
    [InlineData("Crossing", 90, 90)]
    [InlineData("Far side", 270, 270)]
    [InlineData("Far side", 357, 350)]
    [InlineData("Still", 10, 10)]
    [InlineData("Behind the truck", 187, 180)]
    public void RepeatedSavesKeepRoundedYaw(string waypointName, float heading, float expectedYaw)
    {
        var spot = DistilleryShuttleWaypoint.GetWaypointByName(waypointName).node.Position;
        PlaceShuttle(spot.X, spot.Z, heading);
        // Headings are rounded down, 357 to 350 and 187 to 180. If a restored 350 came back as
        // 349.99, the next save would turn it into 340, which only repeated rounds reveal.
        for (int round = 0; round < 3; round++)
        {
            DistilleryShuttleWaypoint.SaveToGameVars();
            // Moves the shuttle away, so that the next checks pass only if the restoring works.
            PlaceShuttle(0, 0, 45);
            Assert.True(DistilleryShuttleWaypoint.RestoreFromGameVars());
            Assert.Equal(spot, Shuttle.node.Position);
            Assert.Equal(expectedYaw, Shuttle.node.Euler.Y, 0.1f);
        }
    }

    [Fact]
    public void MissingPassengerDoesNotTrapOtherPassengers()
    {
        EventManager.TriggerEvent("mount-shuttle");
        // Another script sends Raverav elsewhere.
        var elsewhere = new Node("Elsewhere") { Position = new Vector3(-14, 0, -8) };
        // Raverav must already be on the way to the shuttle, otherwise boarding would replace the
        // movement that follows.
        WaitFor(() => Raverav.Get<DistilleryShuttleRider>().state == DistilleryShuttleState.MountApproaching, 4);
        Raverav.MoveTo(elsewhere);
        Assert.True(WaitFor(() => !Interaction.actor.suppress, 17), "Getting off is not offered");
        Assert.True(Interaction.dismountAction.IsActive && !Shuttle.drivable);
        int lowestCount = 0;
        EventManager.TriggerEvent("dismount-shuttle");
        // The condition never becomes true, so the wait samples both counters for the full five
        // seconds. The minimum starts at 0 and stays there unless a passenger is subtracted twice.
        WaitFor(() =>
        {
            lowestCount = Math.Min(lowestCount, Math.Min(Shuttle.loadedPassengers, Shuttle.totalPassengers));
            return false;
        }, 5);
        Assert.Equal(0, lowestCount);
        ExpectOnFoot();
        Board();
    }

    [Theory]
    [InlineData(0.5f)]
    [InlineData(2.5f)]
    [InlineData(5)]
    public void DismountingWhileBoardingFreesEveryone(float delay)
    {
        EventManager.TriggerEvent("mount-shuttle");
        // The three delays interrupt the boarding at different stages, from the first steps to a
        // late one.
        Stage.Play(delay);
        EventManager.TriggerEvent("dismount-shuttle");
        ExpectOnFoot();
        Board();
    }
}
