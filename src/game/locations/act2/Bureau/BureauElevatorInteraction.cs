namespace Clv;

/// <summary>Lets the party call the elevator, board, choose a floor and get out. The node moves with the party from floor to floor.</summary>
public partial class BureauElevatorInteraction : VexelBehavior
{
    const string NeverCondition = "nil";
    static readonly string[] floorNames = ["ground", "one", "two", "three", "four", "five"];

    [Singleton] public static BureauElevatorInteraction main;

    /// <summary>Offers "Up" and "Down".</summary>
    public Actor callActor;
    /// <summary>Offers to board the waiting cab.</summary>
    public Actor rideActor;
    public TextAsset selectionDialog;
    /// <summary>Moves with the party's cab. The cameras depend on it.</summary>
    public Node cameraTransform;
    /// <summary>Destination for members of the party that the cab has left behind.</summary>
    public Node workaroundDepositTransform;
    /// <summary>The party at its last call. An entry is null if the character was not queued.</summary>
    public List<BureauElevatorPassenger> passengers = [];
    public bool passengersQueued, elevatorWaiting, passengersBoarded;
    public int passengersDeposited;
    /// <summary>The floor where the party is, or which the player has chosen.</summary>
    public int targetFloor;
    /// <summary>Whether <see cref="targetFloor"/> is above the hall.</summary>
    public bool isInside;
    public bool inConversation;

    BureauElevator elevator => BureauElevator.main;
    public bool isDoorOpen => elevator.targetFloor == targetFloor && elevator.floors[targetFloor].isDoorOpen;
    IEnumerable<BureauElevatorPassenger> Party => passengers.Where(p => p != null && p.character.Exists());

    Coroutine collectCoroutine, cancelCoroutine, rideCoroutine;

    protected override void Start()
    {
        EventManager.AddEventListener("elevator-call-up", () => Call(BureauElevatorFloor.Top));
        EventManager.AddEventListener("elevator-call-down", () => Call(BureauElevatorFloor.Ground));
        EventManager.AddEventListener("elevator-open", OnOpen);
        EventManager.AddEventListener("elevator-close", OnClose);
        EventManager.AddEventListener("elevator-board", Board);
        EventManager.AddEventListener("elevator-lock", () => elevatorWaiting = false);
        EventManager.AddEventListener("elevator-select", () => StartCoroutine(AskForFloor()));
        for (int i = 0; i < floorNames.Length; i++)
        {
            int floor = i;
            EventManager.AddEventListener("elevator-select-" + floorNames[i], () => Select(floor));
        }
        EventManager.AddEventListener("elevator-select-commit", Commit);
        EventManager.AddEventListener("start-conversation", () => inConversation = true);
        EventManager.AddEventListener("end-conversation", () =>
        {
            if (node.IsActiveInScene) StartCoroutine(TimeUtils.DelayOneFrame(() => inConversation = false));
        });
        EventManager.AddEventListener("activate-elevator", () => node.IsActive = true);
        EventManager.AddEventListener("elevator-reset", HardReset);
        rideActor.suppress = true;
        Refresh();
        if (!GameStateManager.CheckCondition("bureau-elevator-active")) node.IsActive = false;
    }

    protected override void Update()
    {
        callActor.suppress = passengersQueued || isDoorOpen || inConversation;
        rideActor.suppress = !passengersQueued || !elevatorWaiting || passengersBoarded;
    }

    /// <summary>Updates the actions and the area for presses for the party's floor.</summary>
    void Refresh()
    {
        callActor.Find("Up").condition = targetFloor == BureauElevatorFloor.Top ? NeverCondition : "";
        callActor.Find("Down").condition = targetFloor == BureauElevatorFloor.Ground ? NeverCondition : "";
        callActor.markRefresh = true;
        foreach (var floor in elevator.floors) floor.navTarget.OrNull()?.SetActive(false);
        elevator.floors[targetFloor].navTarget.OrNull()?.SetActive(true);
    }

    // ---- call

    void Call(int floor)
    {
        passengers = [];
        passengersDeposited = 0;
        foreach (var member in CharacterCompanion.GetParty(Marker.main.manager))
            passengers.Add(elevator.QueueInteractivePassenger(member, floor, () => passengersDeposited++));
        passengersQueued = true;
    }

    void OnOpen()
    {
        if (elevator.targetFloor == elevator.ClosestFloor(Marker.main.manager.node.Position.Y)) elevatorWaiting = true;
        RecoverMissingPassengers();
    }

    void OnClose()
    {
        elevatorWaiting = false;
        // The doors may also close before the cab has come for the party.
        bool isDequeued = !Party.Any(elevator.passengers.Contains);
        if (passengersQueued && !passengersBoarded && isDequeued && elevator.ClosestFloor(node.Position.Y) == elevator.lastFloor) cancelCoroutine = StartCoroutine(CancelCall());
    }

    /// <summary>Makes companions follow Ravida again, and lets the party call the elevator again.</summary>
    IEnumerator<Wait> CancelCall()
    {
        foreach (var passenger in Party)
            if (passenger.character.follower != null) passenger.character.Follow(elevator.ravida);
        yield return Wait.Seconds(0.5f);
        passengersQueued = false;
    }

    void Board()
    {
        if (passengersBoarded || !isDoorOpen) return;
        Marker.main.Lock();
        passengersBoarded = true;
        foreach (var passenger in Party) passenger.interactiveTimeout = float.PositiveInfinity;
        collectCoroutine = StartCoroutine(CollectParty());
    }

    IEnumerator<Wait> CollectParty()
    {
        bool isFirst = true;
        foreach (var passenger in Party.ToArray())
        {
            if (!isFirst) yield return Wait.Seconds(0.5f);
            isFirst = false;
            if (passenger.character.Get<CharacterCompanion>() is { } companion) companion.enabled = false;
            passenger.Collect();
        }
    }
}
