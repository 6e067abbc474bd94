namespace Clv;

/// <summary>A clerk who carries something between the floors, and uses the elevator.</summary>
public class BureauWanderer : VexelBehavior
{
    const float DarkThreshold = 0.5f, DelayAfterRide = 2;

    public Node[] endpoints = [];
    /// <summary>Destination while the offices are dark.</summary>
    public Node darkEndpoint;
    /// <summary>Where the clerk waits for the elevator. Its height follows the clerk from floor to floor.</summary>
    public Node callPosition;
    public float minEndpointIdleTime = 5, maxEndpointIdleTime = 15;
    public Node currentEndpoint;
    /// <summary>Whether the clerk clears his throat in the elevator while the player chooses a floor.</summary>
    public bool clearsHisThroat;
    public CharacterManager manager;

    protected override void Start()
    {
        manager = Get<CharacterManager>();
        StartCoroutine(Idle());
    }

    protected override void Update() => callPosition.Position = callPosition.Position with { Y = node.Position.Y };

    IEnumerator<Wait> Idle()
    {
        do yield return new PausableWaitForSeconds(SharedRandom.Range(minEndpointIdleTime, maxEndpointIdleTime));
        while (!ChooseEndpoint());
        GoToEndpoint();
    }

    bool ChooseEndpoint()
    {
        if (BureauLighting.main is { blend: > DarkThreshold })
        {
            currentEndpoint = darkEndpoint;
            return true;
        }
        var otherEndpoints = Array.FindAll(endpoints, e => e != currentEndpoint);
        if (endpoints.Length < 2 || otherEndpoints.Length == 0) return false;
        currentEndpoint = otherEndpoints[SharedRandom.Range(0, otherEndpoints.Length)];
        return true;
    }

    void GoToEndpoint()
    {
        var elevator = BureauElevator.main;
        int floor = elevator.ClosestFloor(currentEndpoint.Position.Y);
        if (elevator.ClosestFloor(node.Position.Y) == floor) manager.MoveTo(currentEndpoint, () => StartCoroutine(Idle()));
        else manager.MoveTo(callPosition, () => elevator.QueuePassenger(manager, floor, () => StartCoroutine(ContinueAfterRide())));
    }

    /// <summary>Continues to the destination after a ride. If the ride was interrupted, the clerk calls the elevator again.</summary>
    IEnumerator<Wait> ContinueAfterRide()
    {
        yield return new PausableWaitForSeconds(DelayAfterRide);
        GoToEndpoint();
    }
}
