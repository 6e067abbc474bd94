namespace Clv;

/// <summary>The only lift of the house, and in no hurry. Everybody who wants to ride stands in one queue.</summary>
public partial class BureauElevator : VexelBehavior
{
    /// <summary>Nobody who is further above or below a floor stands on it.</summary>
    const float Standing = 1;

    [Singleton] public static BureauElevator main;

    public BureauElevatorFloor[] floors = [];
    /// <summary>Shines where the cab stands and serves.</summary>
    public Node elevatorLight;
    public Node elevatorCab;
    /// <summary>Places in the cab and before its doors; both go with it.</summary>
    public Node[] collectTransforms = [], depositTransforms = [];
    /// <summary>Seconds for which the party holds the doors without boarding.</summary>
    public float interactiveTimeout = 5;
    public int lastFloor, targetFloor;
    public float elevation;
    public bool isDispatching;
    public List<BureauElevatorPassenger> passengers = [];
    public int passengerCount;
    /// <summary>Somebody is just making up his mind: the party's time stands still.</summary>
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

    // After all that moves it.
    protected override void LateUpdate() => PlaceCab();

    void PlaceCab() => elevatorCab.Position = elevatorCab.Position with { Y = elevation };

    // ---- the queue

    /// <summary>Asks for a ride. Who stands on no floor, or is there already, is not queued.</summary>
    public BureauElevatorPassenger QueuePassenger(CharacterManager character, int targetFloor, Action fn)
    {
        character.ClearFollow();
        int from = ClosestFloor(character.node.Position.Y);
        if (from < 0 || from == targetFloor)
        {
            fn?.Invoke();
            return null;
        }
        var passenger = new BureauElevatorPassenger { character = character, startFloor = from, endFloor = targetFloor, fn = fn };
        passengers.Add(passenger);
        ShowWhoWaits(floors[from]);
        Dispatch();
        return passenger;
    }

    /// <summary>The same for one whose floor the player chooses on the way.</summary>
    public BureauElevatorPassenger QueueInteractivePassenger(CharacterManager character, int targetFloor, Action fn)
    {
        var passenger = QueuePassenger(character, targetFloor, fn);
        if (passenger == null) return null;
        passenger.isInteractive = true;
        passenger.interactiveTimeout = interactiveTimeout;
        return passenger;
    }

    /// <summary>Takes back a call; who is inside already gets out at the next stop.</summary>
    public void DequeuePassenger(CharacterManager character, Action fn)
    {
        var passenger = passengers.Find(p => p.character == character);
        if (passenger == null) return;
        if (!passenger.IsRiding)
        {
            passengers.Remove(passenger);
            ShowWhoWaits(floors[passenger.startFloor]);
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
            if (MathF.Abs(floor.Elevation - height) < Standing) return floor.number;
        return -1;
    }

    void ShowWhoWaits(BureauElevatorFloor floor)
    {
        floor.upButton.Active = passengers.Exists(p => Waits(p, 1));
        floor.downButton.Active = passengers.Exists(p => Waits(p, -1));

        bool Waits(BureauElevatorPassenger p, int direction) => !p.IsRiding && p.startFloor == floor.number && p.Direction == direction;
    }

    public bool SameFloor(float height) => ClosestFloor(height) == targetFloor;

    /// <summary>The first place in the cab where nobody stands; the last one has room for more.</summary>
    internal Node FreePlace() => Array.Find(collectTransforms, place => !passengers.Exists(p => p.place == place)) ?? collectTransforms[^1];

    /// <summary>Brings somebody to a place, also one who gets stuck on the way.</summary>
    internal void Lead(BureauElevatorPassenger passenger, Node place, Action arrived) => Walk(Leading(passenger.character, place, arrived));

    static IEnumerator<Wait> Leading(CharacterManager character, Node place, Action arrived)
    {
        // Whoever is called away turns round once or twice, and then is there.
        for (int tries = 0; tries < 3 && character.Exists(); tries++)
        {
            yield return character.StartCoroutine(character.MoveToAndWait(place));
            if (character.Exists() && character.DistanceTo(place.Position) < Standing) break;
        }
        arrived();
    }

    // ---- in an emergency

    /// <summary>Stops everything: the cab stands below, and so do all who were in it. Staff go on with their day.</summary>
    public void Reset()
    {
        StopAll();
        var interrupted = passengers;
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
        LetOut(interrupted);
        EventManager.TriggerEvent("elevator-reset");
        foreach (var passenger in interrupted)
            if (!passenger.isInteractive) passenger.fn?.Invoke();
    }

    void LetOut(List<BureauElevatorPassenger> interrupted)
    {
        int place = 0;
        foreach (var passenger in interrupted)
        {
            if (!passenger.character.Exists()) continue;
            if (passenger.IsRiding)
            {
                passenger.GiveBack();
                passenger.character.ClearMove(true);
                passenger.character.SnapTo(depositTransforms[Math.Min(place++, depositTransforms.Length - 1)]);
            }
            passenger.Accompany();
        }
    }
}
