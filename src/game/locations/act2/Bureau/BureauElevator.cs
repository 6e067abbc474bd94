namespace Clv;

/// <summary>The only elevator of the Bureau. The staff and the player's party share one queue.</summary>
public partial class BureauElevator : VexelBehavior
{
    /// <summary>In metres. A character is on a floor, or has reached a position, if it is closer than this.</summary>
    const float PositionTolerance = 1;

    [Singleton] public static BureauElevator main;

    public BureauElevatorFloor[] floors = [];
    /// <summary>Shows where the cab is while its doors are open.</summary>
    public Node elevatorLight;
    public Node elevatorCab;
    /// <summary>Positions in the cab and in front of its doors. Both move with the cab.</summary>
    public Node[] collectTransforms = [], depositTransforms = [];
    /// <summary>Seconds for which the doors stay open if the party does not board.</summary>
    public float interactiveTimeout = 5;
    public int lastFloor, targetFloor;
    public float elevation;
    public bool isDispatching;
    public List<BureauElevatorPassenger> passengers = [];
    public int passengerCount;
    /// <summary>Keeps the doors open, and stops the party's timeout, while the pointer or the gamepad is on the elevator's tab.</summary>
    public bool hold;
    public CharacterManager ravida;
    public string debugState = "";

    Renderer indicator;

    protected override void Start()
    {
        for (int i = 0; i < floors.Length; i++)
        {
            floors[i].number = i;
            floors[i].HideButtons();
        }
        indicator = elevatorLight.Get<Renderer>();
        indicator.enabled = false;
    }

    // After everything that changes the elevation in this frame.
    protected override void LateUpdate() => PlaceCab();

    void PlaceCab() => elevatorCab.Position = elevatorCab.Position with { Y = elevation };

    // ---- queue

    /// <summary>Adds a character to the queue. If it is on no floor, or on the requested one already, <paramref name="fn"/> is called at once and the result is null.</summary>
    public BureauElevatorPassenger QueuePassenger(CharacterManager character, int targetFloor, Action fn)
    {
        character.ClearFollow();
        int startFloor = ClosestFloor(character.node.Position.Y);
        if (startFloor < 0 || startFloor == targetFloor)
        {
            fn?.Invoke();
            return null;
        }
        var passenger = new BureauElevatorPassenger { character = character, startFloor = startFloor, endFloor = targetFloor, fn = fn };
        passengers.Add(passenger);
        UpdateCallLights(floors[startFloor]);
        Dispatch();
        return passenger;
    }

    /// <summary>Like <see cref="QueuePassenger"/>, for a member of the party. The player chooses the actual floor inside the cab.</summary>
    public BureauElevatorPassenger QueueInteractivePassenger(CharacterManager character, int targetFloor, Action fn)
    {
        var passenger = QueuePassenger(character, targetFloor, fn);
        if (passenger == null) return null;
        passenger.isInteractive = true;
        passenger.interactiveTimeout = interactiveTimeout;
        return passenger;
    }

    /// <summary>Takes a character out of the queue. A passenger who is already boarding or inside gets out at the cab's target floor.</summary>
    public void DequeuePassenger(CharacterManager character, Action fn)
    {
        var passenger = passengers.Find(p => p.character == character);
        if (passenger == null) return;
        if (!passenger.IsRiding)
        {
            passengers.Remove(passenger);
            UpdateCallLights(floors[passenger.startFloor]);
            return;
        }
        passenger.endFloor = targetFloor;
        if (fn != null) passenger.fn = fn;
    }

    public void ResetInteractiveTimeout()
    {
        foreach (var passenger in passengers) passenger.interactiveTimeout = interactiveTimeout;
    }

    public int ClosestFloor(float height)
    {
        foreach (var floor in floors)
            if (MathF.Abs(floor.Elevation - height) < PositionTolerance) return floor.number;
        return -1;
    }

    void UpdateCallLights(BureauElevatorFloor floor)
    {
        floor.upButton.IsActive = passengers.Exists(p => IsWaiting(p, 1));
        floor.downButton.IsActive = passengers.Exists(p => IsWaiting(p, -1));

        bool IsWaiting(BureauElevatorPassenger p, int direction) => !p.IsRiding && p.startFloor == floor.number && p.Direction == direction;
    }

    public bool SameFloor(float height) => ClosestFloor(height) == targetFloor;

    /// <summary>Returns the first free position in the cab. The last one may be shared.</summary>
    internal Node FindFreePosition() => Array.Find(collectTransforms, position => !passengers.Exists(p => p.cabPosition == position)) ?? collectTransforms[^1];

    /// <summary>Sends a passenger to a position and then calls <paramref name="onArrived"/>, even if the character gets stuck on the way.</summary>
    internal void MovePassenger(BureauElevatorPassenger passenger, Node position, Action onArrived) => StartTracked(MoveCharacter(passenger.character, position, onArrived));

    static IEnumerator<Wait> MoveCharacter(CharacterManager character, Node position, Action onArrived)
    {
        // Other components may move the character meanwhile: try again, but never block the elevator.
        for (int attempt = 0; attempt < 3 && character.Exists(); attempt++)
        {
            yield return character.StartCoroutine(character.MoveToAndWait(position));
            if (character.Exists() && character.DistanceTo(position.Position) < PositionTolerance) break;
        }
        onArrived();
    }

    // ---- reset

    /// <summary>Stops everything, moves the cab to the ground floor, and puts those who were boarding, inside or getting out in front of it. The staff then continue with their errands.</summary>
    public void Reset()
    {
        StopTracked();
        var interruptedPassengers = passengers;
        passengers = [];
        passengerCount = lastFloor = targetFloor = 0;
        elevation = 0;
        hold = isDispatching = false;
        indicator.enabled = false;
        PlaceCab();
        foreach (var floor in floors)
        {
            floor.UpdateDoor(0);
            floor.isDoorOpen = false;
            floor.HideButtons();
        }
        ReleasePassengers(interruptedPassengers);
        EventManager.TriggerEvent("elevator-reset");
        foreach (var passenger in interruptedPassengers)
            if (!passenger.isInteractive) passenger.fn?.Invoke();
    }

    void ReleasePassengers(List<BureauElevatorPassenger> interruptedPassengers)
    {
        int positionIndex = 0;
        foreach (var passenger in interruptedPassengers)
        {
            if (!passenger.character.Exists()) continue;
            if (passenger.IsRiding)
            {
                passenger.RestoreAgent();
                passenger.character.ClearMove(true);
                passenger.character.SnapTo(depositTransforms[Math.Min(positionIndex++, depositTransforms.Length - 1)]);
            }
            passenger.ResumeFollowing();
        }
    }
}
