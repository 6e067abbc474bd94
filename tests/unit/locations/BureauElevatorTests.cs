using Clv;

namespace Tests.Locations;

/// <summary>The party and single members of the staff in the same elevator. The other staff are removed, so that they don't call it.</summary>
public class BureauLiftTests : PlayerStage
{
    readonly List<string> heard = [];
    readonly CharacterManager staff;

    static BureauElevator Lift => BureauElevator.main;
    static BureauElevatorInteraction Party => BureauElevatorInteraction.main;
    static CharacterManager Ravida => Marker.main.manager;
    static CharacterManager Raverav => Stage.Find("Raverav").Get<CharacterManager>();

    public BureauLiftTests()
    {
        Begin();
        foreach (string name in (string[])["two:bureau-saw-zari-intro", "two:bureau-intercepted-by-rick", "two:bureau-elevator-active"]) GameStateManager.SetGameVar(name, true);
        GlobalPersistentState.saveGame.Commit();
        Assert.True(Stage.Enter("Bureau"));
        foreach (var wanderer in Stage.All<BureauWanderer>()) wanderer.Destroy();
        staff = Stage.Find("Ludo").Get<CharacterManager>();
        Stage.Step();
        foreach (string name in (string[])["elevator-arrive", "elevator-select", "show-emergency-action"]) EventManager.AddEventListener(name, () => heard.Add(name));
    }

    static int FloorOf(CharacterManager who) => Lift.ClosestFloor(who.node.Position.Y);

    static void Put(CharacterManager who, int floor, float x)
    {
        var place = new Node("Place") { Position = new Vector3(x, Lift.floors[floor].Elevation, 4.5f) };
        who.agent.Warp(place.Position);
        who.SnapTo(place);
    }

    static void PutParty(int floor)
    {
        Put(Ravida, floor, 1.4f);
        Put(Raverav, floor, 2.4f);
        Party.targetFloor = floor;
        Party.node.Position = new Vector3(0, Lift.floors[floor].Elevation, 0);
    }

    void Board()
    {
        Assert.True(WaitFor(() => !Party.rideActor.suppress, 40), "The cab does not arrive");
        EventManager.TriggerEvent("elevator-board");
        Assert.True(WaitFor(() => heard.Contains("elevator-select"), 20), "The player is not asked for a floor: " + Lift.debugState);
    }

    void Choose(string floor)
    {
        EventManager.TriggerEvent("elevator-select-" + floor);
        EventManager.TriggerEvent("elevator-select-commit");
        Assert.True(WaitFor(() => heard.Contains("elevator-arrive"), 90), "The party does not arrive: " + Lift.debugState);
        FinishConversation();
        Assert.True(WaitFor(() => Marker.main.unlocked, 5));
    }

    static void ExpectToWalkAsBefore(CharacterManager who)
    {
        Assert.True(who.agent.IsActiveAndEnabled && who.agent.avoidsOthers, $"The agent of {who.name} was not restored");
        Assert.Equal(0, who.agent.areaMask & (int)NavMeshLayer.Conditional);
    }

    [Theory]
    [InlineData("three", 3)]
    [InlineData("five", 5)]
    [InlineData("ground", 0)]       // the party's own floor
    public void ThePartyGetsOutWhereItWantedTo(string name, int floor)
    {
        PutParty(0);
        EventManager.TriggerEvent("elevator-call-up");
        Board();
        Choose(name);
        foreach (var who in (CharacterManager[])[Ravida, Raverav])
        {
            Assert.Equal(floor, FloorOf(who));
            ExpectToWalkAsBefore(who);
        }
        Assert.Equal(Ravida.agent, Raverav.follower.target);
        Assert.Equal(floor == 0, Party.callActor.Find("Down").condition != "");
    }

    [Fact]
    public void WhoDoesNotBoardStaysAndMayCallAgain()
    {
        PutParty(0);
        EventManager.TriggerEvent("elevator-call-up");
        Assert.True(WaitFor(() => Party.elevatorWaiting, 20));
        Assert.True(WaitFor(() => !Party.passengersQueued, 30), "The call does not end");
        Assert.Equal(Ravida.agent, Raverav.follower.target);
        Assert.True(Marker.main.unlocked && Lift.passengers.Count == 0);
        EventManager.TriggerEvent("elevator-call-up");
        Board();
        Choose("one");
        Assert.Equal((1, 1), (FloorOf(Ravida), FloorOf(Raverav)));
    }

    [Fact]
    public void ThePartyBoardsWhicheverWayTheCabGoes()
    {
        bool done = false;
        PutParty(2);
        Put(staff, 2, -1.5f);
        Lift.QueuePassenger(staff, 0, () => done = true);
        EventManager.TriggerEvent("elevator-call-up");
        Board();
        Choose("four");
        Assert.True(WaitFor(() => done, 60));
        Assert.Equal((4, 4, 0), (FloorOf(Ravida), FloorOf(Raverav), FloorOf(staff)));
    }

    [Fact]
    public void WhoCallsWhileOthersWalkInIsTakenAlong()
    {
        PutParty(3);
        Put(staff, 3, -1.5f);
        Lift.QueuePassenger(staff, 5, null);
        Assert.True(WaitFor(() => Party.isDoorOpen, 20));
        EventManager.TriggerEvent("elevator-call-up");
        Stage.Play(8);
        Board();
        Choose("one");
        Assert.Equal((1, 1), (FloorOf(Ravida), FloorOf(Raverav)));
    }

    /// <summary>Two passengers wait. The second one cancels as soon as the doors open, or while the first one boards.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(0.3f)]
    public void WhoTakesBackHisCallBeforeTheOpenDoorsStays(float seconds)
    {
        PutParty(0);
        Put(staff, 3, -1.5f);
        var other = Stage.Find("Mirre").Get<CharacterManager>();
        Put(other, 3, -3);
        bool done = false, opened = false;
        EventManager.AddEventListener("elevator-open", () => opened = true);
        Lift.QueuePassenger(staff, 5, () => done = true);
        Lift.QueuePassenger(other, 5, null);
        Assert.True(WaitFor(() => opened, 30));
        Stage.Play(seconds);
        Lift.DequeuePassenger(other, null);
        Assert.True(WaitFor(() => done, 30), "The cab waits for a passenger who has cancelled");
        Assert.Equal((5, 3, 0), (FloorOf(staff), FloorOf(other), Lift.passengerCount));
        ExpectToWalkAsBefore(other);
    }

    [Fact]
    public void NobodyIsFetchedWhenOthersRide()
    {
        bool done = false;
        PutParty(0);
        EventManager.TriggerEvent("elevator-call-up");
        Board();
        Choose("one");
        Put(staff, 3, -1.5f);
        Lift.QueuePassenger(staff, 5, () => done = true);
        Assert.True(WaitFor(() => done, 60));
        Assert.Equal((1, 1, 5, 0), (FloorOf(Ravida), FloorOf(Raverav), FloorOf(staff), Party.passengersDeposited));
    }

    [Fact]
    public void InAnEmergencyEverybodyIsWoundDownAndGoesOn()
    {
        int told = 0;
        PutParty(1);
        Put(staff, 1, -1.5f);
        Lift.QueuePassenger(staff, 5, () => told++);
        EventManager.TriggerEvent("elevator-call-up");
        Board();
        DialogManager.main.DebugEndConversation();
        Assert.True(WaitFor(() => Lift.elevation > 7, 30));
        BureauElevatorFix.main.ApplyFix();
        Stage.Play(0.2f);
        Assert.Equal((0, 0, 0, 1), (FloorOf(Ravida), FloorOf(Raverav), FloorOf(staff), told));
        FinishConversation();
        ExpectPlayerCanMove();
        foreach (var who in (CharacterManager[])[Ravida, Raverav, staff]) ExpectToWalkAsBefore(who);
        Assert.Equal(Ravida.agent, Raverav.follower.target);
        heard.Clear();
        EventManager.TriggerEvent("elevator-call-up");
        Board();
        Choose("two");
        Assert.Equal((2, 2), (FloorOf(Ravida), FloorOf(Raverav)));
    }

    [Fact]
    public void WhoStandsInTheShaftForTenSecondsMayRing()
    {
        NavMeshUtils.EnableLayer(Ravida.agent, NavMeshLayer.Conditional);
        Ravida.agent.Warp(new Vector3(0, 0, 8));
        Ravida.SnapTo(new Node("Place") { Position = new Vector3(0, 0, 8) });
        Stage.Play(9.5f);
        Assert.DoesNotContain("show-emergency-action", heard);
        Stage.Play(1);
        Assert.Contains("show-emergency-action", heard);
    }
}
