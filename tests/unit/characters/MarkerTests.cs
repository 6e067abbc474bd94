/*
 * Checks how a marker leads an agent over the ground: where a drop is allowed, when it is ignored,
 * and where the agent ends up. The constructor builds a player at the origin and a marker bound to
 * it, plays half a second, and only then starts to record the lifted and dropped events, so the
 * list holds nothing from the set-up. Most tests then drop the marker, play a few seconds and
 * compare the final position with the target.
 */
using Clv;

namespace Tests.Characters;

public class MarkerTests : CharacterStage
{
    readonly CharacterManager player;
    readonly Marker marker;
    readonly List<string> events = [];

    public MarkerTests()
    {
        player = CreateCharacter("Ann", default);
        player.node.tag = "Player";
        var node = new Node("Marker") { layer = 2 };
        node.Add(new SphereCollider { trigger = true });
        marker = (Marker)node.Add(new Marker { characterAgent = player.characterAgent });
        Stage.Play(0.5f);
        EventManager.AddEventListener("marker-lifted", () => events.Add("lifted"));
        EventManager.AddEventListener("marker-dropped", () => events.Add("dropped"));
    }

    /// <summary>
    /// A target 0.4 away leaves the player at the origin, while one 6.7 away is reached. A target
    /// at x = 60 lies off the floor, so the walk ends at its edge, x = 20, with z kept at 5.
    /// </summary>
    [Theory]
    [InlineData(0.4f, 0, 0, 0)]
    [InlineData(6, 3, 6, 3)]
    [InlineData(60, 5, 20, 5)]
    public void CharacterIgnoresVeryNearTargetsAndStopsAtFloorEdge(float x, float z, float expectedX, float expectedZ)
    {
        marker.Drop(new Vector3(x, 0, z));
        Assert.Equal(["lifted", "dropped"], events);
        Stage.Play(9);
        Assert.InRange(GetDistance(player.node, new(expectedX, 0, expectedZ)), 0, 0.02f);
    }

    [Fact]
    public void NoMarkerGroundIsReachableOnlyByForcedMoves()
    {
        CreateFloor("Behind the counter", new(20, 0, -3), new(6, 6), (int)NavMeshLayer.NoMarker);
        Stage.Step();
        marker.Drop(new Vector3(23, 0, 0));
        // Ordinary ground ends at x = 20, so a plain drop at 23 is pulled back to that edge
        // instead of entering the new floor.
        Assert.Equal(20, marker.target.X, 2);
        marker.Lock();
        marker.Lock();
        // Locks are counted: after two locks and one unlock the marker is still locked, so the
        // next drop leaves the target at 20.
        marker.Unlock();
        marker.Drop(new Vector3(5, 0, 0));
        Assert.Equal(20, marker.target.X, 2);
        // With both flags set, the drop works although one lock is left, and it may land on the
        // forbidden ground.
        marker.Drop(new Vector3(23, 0, 0), true, true);
        Assert.Equal(23, marker.target.X, 2);
        Stage.Play(9);

        // The player character can still leave the area after the marker is unlocked, but not enter it again.
        marker.Unlock();
        marker.Drop(new Vector3(15, 0, 0));
        Stage.Play(5);
        Assert.InRange(player.node.Position.X, 14.9f, 15.1f);
        // Once the player is outside, its area mask shares no bit with the marker's mask. This
        // stands for being unable to return; no walk back is tried.
        Assert.Equal(0, player.agent.areaMask & marker.mask);
    }

    [Fact]
    public void MarkerMovesPlayerWhoHoldsPosition()
    {
        player.MoveTo(new Vector3(0, 0, 5), Axis.Forward);
        // The drop has to come after the player has begun to hold its position, or the test would
        // only cover an ordinary move.
        StepUntil(() => player.holdPosition);
        marker.Drop(new Vector3(6, 0, 5));
        Stage.Play(5);
        Assert.InRange(GetDistance(player.node, new(6, 0, 5)), 0, 0.02f);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TapDoesNotInterruptMoveWithCompletionAction(bool followsPath)
    {
        bool hasArrived = false;
        marker.Lock();
        player.MoveTo(new Vector3(0, 0, 3), Axis.Forward);
        StepUntil(() => player.holdPosition);
        if (followsPath) player.MovePath(CreatePath(new(0, 0, 3), new(5, 0, 3)), () => hasArrived = true);
        else player.MoveTo(new Vector3(5, 0, 3), Axis.Forward, () => hasArrived = true);
        // The marker stays locked until the move with the completion action has begun, so the drop
        // below meets a running move while the marker is free to act.
        marker.Unlock();
        Stage.Play(0.5f);
        marker.Drop(new Vector3(0, 0, -8));
        StepUntil(() => hasArrived);
        Assert.InRange(GetDistance(player.node, new(5, 0, 3)), 0, 0.6f);
    }

    [Fact]
    public void MarkerLeadsNewlyAssignedAgent()
    {
        var vehicle = new Node("Cart") { LocalPosition = new(5, 0, 5) };
        vehicle.Add<NavAgent>();
        marker.follower = vehicle.Get<NavAgent>();
        Stage.Play(0.1f);
        marker.Drop(new Vector3(5, 0, 0));
        Stage.Play(5);
        Assert.InRange(GetDistance(vehicle, new(5, 0, 0)), 0, 0.1f);
        marker.characterAgent = player.characterAgent;
        Stage.Play(0.1f);
        // Assigning the character agent replaces both the follower, which was the cart, and the
        // manager.
        Assert.Equal((player.agent, player), (marker.follower, marker.manager));
    }

    [Fact]
    public void StopPlacesMarkerAtCoastingDistance()
    {
        marker.Drop(new Vector3(10, 0, 0));
        Stage.Play(1.5f);
        float stopX = player.node.Position.X;
        marker.Stop(false, Axis.Right);
        // The marker must lie ahead of the moving player by the distance it needs to slow down.
        // Two seconds later the player stands at the marker, without having turned back.
        Assert.InRange(marker.node.Position.X - stopX, 0.3f, 1.3f);
        Stage.Play(2);
        Assert.Equal(marker.node.Position.X, player.node.Position.X, 1);
        // The earlier drop has already filled the list, so it must be emptied before checking that
        // this kind of stop raises neither event.
        events.Clear();
        marker.Stop(true);
        Assert.Empty(events);
    }

    [Fact]
    public void MarkerHintPositionsAndTurnsPlayer()
    {
        var window = new Node("Window") { LocalPosition = new(5, 0, 5), LocalEuler = new(0, 300, 0) };
        var hint = (MarkerHint)window.Add(new MarkerHint { minDistance = 1, maxDistance = 2, turnFollower = true });
        player.FreeRotate();
        hint.OnTap();
        Stage.Play(6);
        // The player starts about 7.1 units away, outside the range of 1 to 2, and ends at the
        // minimum distance. It then faces a point one unit in front of the window, not the window
        // itself.
        Assert.Equal(1, GetDistance(player.node, window.Position), 1);
        Assert.InRange(Rotations.Angle(player.node.Forward, window.Position + window.Forward - player.node.Position), 0, 1);
        // A plain drop must still work afterwards, so the hint may not leave the marker locked or
        // the player held in place.
        marker.Drop(Vector3.Zero);
        Stage.Play(6);
        Assert.InRange(GetDistance(player.node, default), 0, 0.02f);
    }

    /// <summary>
    /// With zero frames held, the button is pressed and released without a step in between, and the
    /// click must still count.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    public void ClickOfAnyDurationMovesPlayer(int framesHeld)
    {
        Stage.Enter("Yard");
        var mouse = Devices.Mouse;
        var destination = new Vector3(3, 0, -2);
        Stage.Play(0.2f);
        var viewportPoint = Cameras.Main.WorldToViewport(destination);
        for (int i = 0; i < 4; i++)
        {
            var next = new Vector2(viewportPoint.X * Devices.Display.Width + i, viewportPoint.Y * Devices.Display.Height);
            // The delta needs the old position, so it is set before the position is overwritten.
            // The pointer ends three pixels beside the projected destination, which the range of
            // 0.2 below allows for.
            mouse.Delta = next - mouse.Position;
            mouse.Position = next;
            Stage.Step();
        }
        mouse.Left.Set(true);
        for (int i = 0; i < framesHeld; i++) Stage.Step();
        mouse.Left.Set(false);
        Stage.Play(5);
        Assert.InRange(GetDistance(Stage.Find("/Ravida"), destination), 0, 0.2f);
    }
}
