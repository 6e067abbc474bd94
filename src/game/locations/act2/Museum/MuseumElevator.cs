/*
 * Takes the party from one floor to the other in stages driven by events. A lock event makes
 * Collect gather the party and send the companions to their spots; the up or down event then sends
 * Ravida. Board counts the arrivals, and the last one starts the clip. OnElevatorTop or
 * OnElevatorGround ends the ride, and LeavePlatform gives control back. The lock event has to come
 * first, because StartRide boards passengers[0] from the array that Collect fills.
 */
namespace Clv;

/// <summary>An open platform between the two floors. It waits for the whole party, and lets it out on the other floor.</summary>
public partial class MuseumElevator : VexelBehavior
{
    const string ClipName = "MuseumElevatorPlatform", CameraName = "Elevator";
    const float BlendDuration = 5;

    [Singleton] public static MuseumElevator main;

    public CharacterManager ravida;
    /// <summary>Positions on the platform: the first for Ravida, the others for his companions.</summary>
    public Node[] spots = [];
    public Actor upActor, downActor;
    /// <summary>Duration of a ride in seconds.</summary>
    public float travelDuration = 20;
    public Node platform, cameraControl, exitTop, exitBottom, elevationOffset;
    /// <summary>These fade out on the way up: the light of the storm behind the hall, the light on the floor below the platform, and the platform's shadow.</summary>
    public Node backlight, backdrop, shadow;
    public Light cabLight;
    /// <summary>1 up, -1 down.</summary>
    public int direction;
    public int passengersReady, passengersTotal;
    public CharacterManager[] passengers = [];
    /// <summary>
    /// Avoidance setting of each passenger before boarding, under the same index as in passengers.
    /// </summary>
    public bool[] avoidances = [];
    public ClipState travel;
    public Renderer backdropRenderer, backlightRenderer, shadowRenderer;

    protected override void Create()
    {
        backdropRenderer = backdrop.Get<Renderer>();
        backlightRenderer = backlight.Get<Renderer>();
        shadowRenderer = shadow.Get<Renderer>();
    }

    protected override void Start()
    {
        travel = myAnimation.GetRequiredClip(ClipName);
        // A provisional upward speed. StartClipAt replaces it with one that has the sign of the
        // direction.
        travel.NormalizedSpeed = 1 / travelDuration;
        travel.NormalizedTime = 0;
        EventManager.AddEventListener("elevator-up-lock", OnElevatorUpLock);
        EventManager.AddEventListener("elevator-up", OnElevatorUp);
        EventManager.AddEventListener("elevator-down-lock", OnElevatorDownLock);
        EventManager.AddEventListener("elevator-down", OnElevatorDown);
    }

    // ---- boarding

    public void OnElevatorUpLock() => Collect();
    public void OnElevatorDownLock() => Collect();

    void Collect()
    {
        Actor.suppressAll = true;
        EventManager.TriggerEvent("umbrella-disable");
        MuseumCameraRig.main.rig.Blend(CameraName, 1, BlendDuration);
        passengers = CharacterCompanion.GetParty(ravida);
        passengersReady = 0;
        passengersTotal = passengers.Length;
        // Has to be read before the loop below switches avoidance off, or LetPassengersOut would
        // restore false for everyone.
        avoidances = Array.ConvertAll(passengers, p => p.agent.avoidsOthers);
        for (int i = 0; i < passengers.Length; i++)
        {
            passengers[i].agent.avoidsOthers = false;
            // Index 0 is Ravida, whom the player still controls. StartRide boards him later, so
            // the count cannot reach the total before that.
            if (i == 0) continue;
            passengers[i].Get<CharacterCompanion>().enabled = false;
            StartCoroutine(Board(i));
        }
    }

    public void OnElevatorUp() => StartRide(1, "upper");
    public void OnElevatorDown() => StartRide(-1, "lower");

    void StartRide(int newDirection, string floor)
    {
        // The save names the destination before the ride has begun: on the way up, museum-location
        // is already "upper-elevator" while the party is still below.
        GameStateManager.SetGameVar("museum-location", floor + "-elevator");
        GameStateManager.SetGameVar("museum-floor", floor);
        GameStateManager.Save();
        upActor.suppress = downActor.suppress = true;
        direction = newDirection;
        // Lock the marker now, not only when Ravida is on the platform: the actions are hidden, so he could not board any more if he walked away.
        Marker.main.Lock();
        StartCoroutine(Board(0));
    }

    IEnumerator<Wait> Board(int passengerIndex)
    {
        // Passengers beyond the last spot share it: with 3 spots, the passengers with index 2 and
        // 3 both go to spots[2]. At least one spot is required.
        yield return StartCoroutine(passengers[passengerIndex].MoveToAndWait(spots[Math.Min(passengerIndex, spots.Length - 1)]));
        OnPassengerReady();
    }

    void OnPassengerReady()
    {
        passengersReady++;
        DepartWhenReady();
    }

    void DepartWhenReady()
    {
        // The order of arrival does not matter. In a party of three, the first two arrivals return
        // here and the third one departs.
        if (passengersReady != passengersTotal) return;
        EventManager.TriggerEvent("disable-input");
        Subtitler.main.ShowCaptionAfterDelay(1, LocManager.main.Loc("[elevator rumbles]", "Captions.json|44"));
        // From here until LetPassengersOut, UpdateRide sets the passengers' height from the
        // platform.
        foreach (var passenger in passengers) passenger.agent.enabled = false;
        StartClipAt(direction > 0 ? 0 : 1);
        // On the way down, the top camera control and the companions' umbrellas are switched off
        // at departure. On the way up, their counterparts wait for the arrival, in
        // LetPassengersOut and LeavePlatform.
        if (direction < 0)
        {
            MuseumCameraRig.main.rig.controls["Top"].weight = 0;
            EventManager.TriggerEvent("companion-umbrella-close");
        }
        EventManager.TriggerEvent(direction > 0 ? "elevator-movement-up-start" : "elevator-movement-down-start");
    }

    // ---- arrival

    public void OnElevatorThreshold() => EventManager.TriggerEvent(direction > 0 ? "museum-enter-upper" : "museum-enter-lower");

    public void OnElevatorTop()
    {
        // A ride down starts at this end of the clip, so a call during it must not let the party
        // out.
        if (direction <= 0) return;
        LetPassengersOut(exitTop);
        EventManager.TriggerEvent("museum-landing");
    }

    public void OnElevatorGround()
    {
        if (direction < 0) LetPassengersOut(exitBottom);
    }

    void LetPassengersOut(Node exit)
    {
        // Stops UpdateRide before the agents are enabled again, so that the two do not both set
        // the height.
        travel.Enabled = false;
        MuseumCameraRig.main.SnapTo(platform);
        for (int i = 0; i < passengers.Length; i++)
        {
            passengers[i].agent.avoidsOthers = avoidances[i];
            passengers[i].agent.enabled = true;
            if (i > 0) passengers[i].Get<CharacterCompanion>().enabled = true;
        }
        StartCoroutine(LeavePlatform(exit));
        MuseumCameraRig.main.rig.Blend(CameraName, 0, BlendDuration);
        if (direction > 0) MuseumCameraRig.main.rig.controls["Top"].weight = 1;
    }

    /// <summary>
    /// Waits for Ravida alone; the companions are already following again. Input, actions and
    /// marker stay blocked until he is off the platform, which undoes what Collect, StartRide and
    /// DepartWhenReady have blocked.
    /// </summary>
    IEnumerator<Wait> LeavePlatform(Node exit)
    {
        yield return StartCoroutine(passengers[0].MoveToAndWait(exit));
        EventManager.TriggerEvent("enable-input");
        upActor.suppress = downActor.suppress = Actor.suppressAll = false;
        EventManager.TriggerEvent("umbrella-enable");
        if (direction > 0) EventManager.TriggerEvent("companion-umbrella-open");
        Marker.main.Unlock();
    }
}
