namespace Clv;

/// <summary>The party at the lift: it calls, boards, says where it wants to go, and gets out. Goes with the party from storey to storey.</summary>
public partial class BureauElevatorInteraction : VexelBehavior
{
    const string Never = "nil";
    static readonly string[] names = ["ground", "one", "two", "three", "four", "five"];

    [Singleton] public static BureauElevatorInteraction main;

    /// <summary>Offers "Up" and "Down".</summary>
    public Actor callActor;
    /// <summary>Offers the open cab.</summary>
    public Actor rideActor;
    public TextAsset selectionDialog;
    /// <summary>The views hang on it.</summary>
    public Node cameraTransform;
    /// <summary>For those of the party whom the cab has left behind.</summary>
    public Node workaroundDepositTransform;
    /// <summary>The party as it called last. Who had nowhere to go is an empty place.</summary>
    public List<BureauElevatorPassenger> passengers = [];
    public bool passengersQueued, elevatorWaiting, passengersBoarded;
    public int passengersDeposited;
    /// <summary>Where the party is, or wants to go.</summary>
    public int targetFloor;
    /// <summary>Further up than the hall.</summary>
    public bool isInside;
    public bool inConversation;

    BureauElevator elevator => BureauElevator.main;
    public bool isDoorOpen => elevator.targetFloor == targetFloor && elevator.floors[targetFloor].isDoorOpen;
    IEnumerable<BureauElevatorPassenger> Party => passengers.Where(p => p != null && p.character.Exists());

    Coroutine collecting, returning, riding;

    protected override void Start()
    {
        EventManager.AddEventListener("elevator-call-up", () => Call(BureauElevatorFloor.Top));
        EventManager.AddEventListener("elevator-call-down", () => Call(BureauElevatorFloor.Ground));
        EventManager.AddEventListener("elevator-open", OnOpen);
        EventManager.AddEventListener("elevator-close", OnClose);
        EventManager.AddEventListener("elevator-board", Board);
        EventManager.AddEventListener("elevator-lock", () => elevatorWaiting = false);
        EventManager.AddEventListener("elevator-select", () => StartCoroutine(Ask()));
        for (int i = 0; i < names.Length; i++)
        {
            int floor = i;
            EventManager.AddEventListener("elevator-select-" + names[i], () => Select(floor));
        }
        EventManager.AddEventListener("elevator-select-commit", Commit);
        EventManager.AddEventListener("start-conversation", () => inConversation = true);
        EventManager.AddEventListener("end-conversation", () =>
        {
            if (node.ActiveInScene) StartCoroutine(TimeUtils.DelayOneFrame(() => inConversation = false));
        });
        EventManager.AddEventListener("activate-elevator", () => node.Active = true);
        EventManager.AddEventListener("elevator-reset", HardReset);
        rideActor.suppress = true;
        Refresh();
        if (!GameStateManager.CheckCondition("bureau-elevator-active")) node.Active = false;
    }

    protected override void Update()
    {
        callActor.suppress = passengersQueued || isDoorOpen || inConversation;
        rideActor.suppress = !passengersQueued || !elevatorWaiting || passengersBoarded;
    }

    /// <summary>What is offered on this storey, and which door can be tapped.</summary>
    void Refresh()
    {
        callActor.Find("Up").condition = targetFloor == BureauElevatorFloor.Top ? Never : "";
        callActor.Find("Down").condition = targetFloor == BureauElevatorFloor.Ground ? Never : "";
        callActor.markRefresh = true;
        foreach (var floor in elevator.floors) floor.navTarget.OrNull()?.SetActive(false);
        elevator.floors[targetFloor].navTarget.OrNull()?.SetActive(true);
    }

    // ---- before the ride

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
        FetchWhoWasLeftBehind();
    }

    void OnClose()
    {
        elevatorWaiting = false;
        // The doors also close before the cab has been here for the party.
        bool missed = !Party.Any(elevator.passengers.Contains);
        if (passengersQueued && !passengersBoarded && missed && elevator.ClosestFloor(node.Position.Y) == elevator.lastFloor) returning = StartCoroutine(Return());
    }

    /// <summary>The cab has left without them.</summary>
    IEnumerator<Wait> Return()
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
        collecting = StartCoroutine(Collect());
    }

    IEnumerator<Wait> Collect()
    {
        bool first = true;
        foreach (var passenger in Party.ToArray())
        {
            if (!first) yield return Wait.Seconds(0.5f);
            first = false;
            if (passenger.character.Get<CharacterCompanion>() is { } companion) companion.enabled = false;
            passenger.Collect();
        }
    }
}
