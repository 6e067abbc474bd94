/*
 * Rides the Bureau's elevator with the party, with staff, and with both at once. A party ride
 * always takes the same path: PlaceParty, the event elevator-call-up, BoardParty, ChooseFloor.
 * Staff are queued directly with QueuePassenger, whose callback reports that the ride is over. The
 * constructor enters the scene and records three events in raisedEvents, which the helpers search
 * to see how far a ride has come. That list is never emptied by the helpers, so a test with a
 * second complete ride has to clear it first.
 */
using Clv;

namespace Tests.Locations;

/// <summary>The party and members of the staff in the same elevator. The staff don't wander around here, so only the tests call it.</summary>
public class BureauElevatorTests : PlayerStage
{
    readonly List<string> raisedEvents = [];
    readonly CharacterManager staff;

    static BureauElevator Elevator => BureauElevator.main;
    static BureauElevatorInteraction Party => BureauElevatorInteraction.main;
    static CharacterManager Ravida => Marker.main.manager;
    static CharacterManager Raverav => Stage.Find("Raverav").Get<CharacterManager>();

    public BureauElevatorTests()
    {
        Begin();
        // These variables have to be set and committed before the scene is entered. They put the
        // story at a point where Rick has already stepped in and the elevator is in use.
        foreach (string name in (string[])["two:bureau-saw-zari-intro", "two:bureau-intercepted-by-rick", "two:bureau-elevator-active"]) GameStateManager.SetGameVar(name, true);
        GlobalPersistentState.saveGame.Commit();
        Assert.True(Stage.Enter("Bureau"));
        // Without wanderers, only the passengers queued by a test can call the cab.
        foreach (var wanderer in Stage.FindAll<BureauWanderer>()) wanderer.Destroy();
        staff = Stage.Find("Ludo").Get<CharacterManager>();
        Stage.Step();
        // Each pass of the loop has its own name variable, so each listener records its own event.
        foreach (string name in (string[])["elevator-arrive", "elevator-select", "show-emergency-action"]) EventManager.AddEventListener(name, () => raisedEvents.Add(name));
    }

    /// <summary>
    /// Derived from the character's height, so it shows where someone really is and not where the
    /// elevator believes them to be.
    /// </summary>
    static int GetFloor(CharacterManager character) => Elevator.ClosestFloor(character.node.Position.Y);

    /// <summary>
    /// Callers pass different x values, from -3 to 2.4, so that characters waiting on the same
    /// floor don't stand inside each other.
    /// </summary>
    static void PlaceCharacter(CharacterManager character, int floor, float x)
    {
        var destination = new Node("Place") { Position = new Vector3(x, Elevator.floors[floor].Elevation, 4.5f) };
        character.agent.Warp(destination.Position);
        character.SnapTo(destination);
    }

    /// <summary>
    /// The interaction has its own floor and position, which must match the floor on which the
    /// characters stand.
    /// </summary>
    static void PlaceParty(int floor)
    {
        PlaceCharacter(Ravida, floor, 1.4f);
        PlaceCharacter(Raverav, floor, 2.4f);
        Party.targetFloor = floor;
        Party.node.Position = new Vector3(0, Elevator.floors[floor].Elevation, 0);
    }

    /// <summary>
    /// Expects that the cab has been called. The ride action becomes available when the cab is
    /// there, and the choice of a floor follows only after the party has boarded.
    /// </summary>
    void BoardParty()
    {
        Assert.True(WaitFor(() => !Party.rideActor.suppress, 40), "The cab does not arrive");
        EventManager.TriggerEvent("elevator-board");
        Assert.True(WaitFor(() => raisedEvents.Contains("elevator-select"), 20), "The player is not asked for a floor: " + Elevator.debugState);
    }

    void ChooseFloor(string floor)
    {
        // Choosing takes two events, one for the floor and one to confirm it.
        EventManager.TriggerEvent("elevator-select-" + floor);
        EventManager.TriggerEvent("elevator-select-commit");
        Assert.True(WaitFor(() => raisedEvents.Contains("elevator-arrive"), 90), "The party does not arrive: " + Elevator.debugState);
        FinishConversation();
        Assert.True(WaitFor(() => Marker.main.unlocked, 5));
    }

    /// <summary>
    /// Riding changes the agent's settings. Afterwards it must be active, avoid others again, and
    /// have no access to the Conditional layer, or the character could walk where only passengers
    /// may go.
    /// </summary>
    static void ExpectAgentRestored(CharacterManager character)
    {
        Assert.True(character.agent.IsActiveAndEnabled && character.agent.avoidsOthers, $"The agent of {character.name} was not restored");
        Assert.Equal(0, character.agent.areaMask & (int)NavMeshLayer.Conditional);
    }

    [Theory]
    [InlineData("three", 3)]
    [InlineData("five", 5)]
    [InlineData("ground", 0)]       // the party's own floor
    public void PartyGetsOutOnChosenFloor(string name, int floor)
    {
        PlaceParty(0);
        EventManager.TriggerEvent("elevator-call-up");
        BoardParty();
        ChooseFloor(name);
        foreach (var character in (CharacterManager[])[Ravida, Raverav])
        {
            Assert.Equal(floor, GetFloor(character));
            ExpectAgentRestored(character);
        }
        Assert.Equal(Ravida.agent, Raverav.follower.target);
        // On the ground floor the action for going down has a condition, on the other floors it
        // has none.
        Assert.Equal(floor == 0, Party.callActor.Find("Down").condition != "");
    }

    [Fact]
    public void PartyThatMissesCabCanCallAgain()
    {
        PlaceParty(0);
        EventManager.TriggerEvent("elevator-call-up");
        Assert.True(WaitFor(() => Party.elevatorWaiting, 20));
        // The party never boards here, so the call has to expire by itself and leave nobody in the
        // queue.
        Assert.True(WaitFor(() => !Party.passengersQueued, 30), "The call does not end");
        Assert.Equal(Ravida.agent, Raverav.follower.target);
        Assert.True(Marker.main.unlocked && Elevator.passengers.Count == 0);
        // The second call must work like a first one, with nothing left over from the one that
        // expired.
        EventManager.TriggerEvent("elevator-call-up");
        BoardParty();
        ChooseFloor("one");
        Assert.Equal((1, 1), (GetFloor(Ravida), GetFloor(Raverav)));
    }

    [Fact]
    public void PartyBoardsCabGoingInOtherDirection()
    {
        bool isDone = false;
        PlaceParty(2);
        PlaceCharacter(staff, 2, -1.5f);
        // The staff member is queued first and wants to go down, while the party calls to go up.
        // Both must reach their floors, whatever the order.
        Elevator.QueuePassenger(staff, 0, () => isDone = true);
        EventManager.TriggerEvent("elevator-call-up");
        BoardParty();
        ChooseFloor("four");
        Assert.True(WaitFor(() => isDone, 60));
        Assert.Equal((4, 4, 0), (GetFloor(Ravida), GetFloor(Raverav), GetFloor(staff)));
    }

    [Fact]
    public void PartyThatCallsDuringBoardingIsTakenAlong()
    {
        PlaceParty(3);
        PlaceCharacter(staff, 3, -1.5f);
        Elevator.QueuePassenger(staff, 5, null);
        // The call comes when the doors are already open for somebody else, which is later than in
        // the other tests.
        Assert.True(WaitFor(() => Party.isDoorOpen, 20));
        EventManager.TriggerEvent("elevator-call-up");
        Stage.Play(8);
        BoardParty();
        ChooseFloor("one");
        Assert.Equal((1, 1), (GetFloor(Ravida), GetFloor(Raverav)));
    }

    /// <summary>Two passengers wait. The second one cancels as soon as the doors open, or while the first one boards.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(0.3f)]
    public void PassengerWhoCancelsAtOpenDoorsStays(float seconds)
    {
        PlaceParty(0);
        PlaceCharacter(staff, 3, -1.5f);
        var other = Stage.Find("Mirre").Get<CharacterManager>();
        PlaceCharacter(other, 3, -3);
        bool isDone = false, isOpened = false;
        EventManager.AddEventListener("elevator-open", () => isOpened = true);
        Elevator.QueuePassenger(staff, 5, () => isDone = true);
        Elevator.QueuePassenger(other, 5, null);
        Assert.True(WaitFor(() => isOpened, 30));
        // With 0 the second passenger cancels at the moment the doors open, with 0.3 while the
        // first one is on the way in.
        Stage.Play(seconds);
        Elevator.DequeuePassenger(other, null);
        Assert.True(WaitFor(() => isDone, 30), "The cab waits for a passenger who has cancelled");
        // The first passenger arrives on 5, the second is still on 3, and nobody is left in the
        // count.
        Assert.Equal((5, 3, 0), (GetFloor(staff), GetFloor(other), Elevator.passengerCount));
        ExpectAgentRestored(other);
    }

    [Fact]
    public void PartyStaysOnItsFloorWhenStaffRide()
    {
        bool isDone = false;
        PlaceParty(0);
        EventManager.TriggerEvent("elevator-call-up");
        BoardParty();
        ChooseFloor("one");
        // The party has got out on floor one. This later ride passes without it and must neither
        // move it nor count it as deposited again.
        PlaceCharacter(staff, 3, -1.5f);
        Elevator.QueuePassenger(staff, 5, () => isDone = true);
        Assert.True(WaitFor(() => isDone, 60));
        Assert.Equal((1, 1, 5, 0), (GetFloor(Ravida), GetFloor(Raverav), GetFloor(staff), Party.passengersDeposited));
    }

    [Fact]
    public void ResetMovesPassengersToGroundFloor()
    {
        // A counter and not a flag, because the callback must run exactly once even though the
        // ride is cut short.
        int callbackCount = 0;
        PlaceParty(1);
        PlaceCharacter(staff, 1, -1.5f);
        Elevator.QueuePassenger(staff, 5, () => callbackCount++);
        EventManager.TriggerEvent("elevator-call-up");
        BoardParty();
        DialogManager.main.DebugEndConversation();
        // The reset has to come in the middle of the ride, with the party and the staff member on
        // board.
        Assert.True(WaitFor(() => Elevator.elevation > 7, 30));
        BureauElevatorFix.main.ApplyFix();
        Stage.Play(0.2f);
        // The staff member was on the way to floor 5 but ends on the ground floor like the others,
        // and the callback has still been called.
        Assert.Equal((0, 0, 0, 1), (GetFloor(Ravida), GetFloor(Raverav), GetFloor(staff), callbackCount));
        FinishConversation();
        ExpectPlayerCanMove();
        foreach (var character in (CharacterManager[])[Ravida, Raverav, staff]) ExpectAgentRestored(character);
        Assert.Equal(Ravida.agent, Raverav.follower.target);
        // The first ride has left elevator-select in the list, and BoardParty would take it for
        // the new one.
        raisedEvents.Clear();
        EventManager.TriggerEvent("elevator-call-up");
        BoardParty();
        ChooseFloor("two");
        Assert.Equal((2, 2), (GetFloor(Ravida), GetFloor(Raverav)));
    }

    [Fact]
    public void EmergencyActionAppearsAfterTenSecondsInShaft()
    {
        // The shaft is only accessible with this layer, so it is enabled before the agent is
        // warped there.
        NavMeshUtils.EnableLayer(Ravida.agent, NavMeshLayer.Conditional);
        Ravida.agent.Warp(new Vector3(0, 0, 8));
        Ravida.SnapTo(new Node("Place") { Position = new Vector3(0, 0, 8) });
        // The two checks enclose the limit: nothing after 9.5 seconds, the action after 10.5.
        Stage.Play(9.5f);
        Assert.DoesNotContain("show-emergency-action", raisedEvents);
        Stage.Play(1);
        Assert.Contains("show-emergency-action", raisedEvents);
    }
}
