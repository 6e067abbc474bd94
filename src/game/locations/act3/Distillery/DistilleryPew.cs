/*
 * Carries two seated characters between elevation 0 and surfaceElevation, and announces each stage
 * through events. Methods such as CollectPassengers and MoveToTop only trigger an event; the
 * handlers registered in Start do the work, so that other listeners can react to the same event. A
 * trip runs in the order collect, ride, release: each character walks to a stand, sits down and
 * becomes a child of the pew, StartRide sets a target, Update moves towards it, and Arrive gives
 * control back. The flags haveRavida and haveRaverav show when both are seated and when both have
 * stood up.
 */
namespace Clv;

/// <summary>The pew, an elevator between the church and the distillery below it.</summary>
public class DistilleryPew : VexelBehavior
{
    const float Acceleration = 0.5f, TopSpeed = 2;
    /// <summary>Seconds by which the second passenger sets off later than the first.</summary>
    const float SecondPassengerDelay = 2;

    [Singleton] public static DistilleryPew main;

    public Actor pewActor;
    public CharacterManager ravida, raverav;
    public Node pew, ravidaStand, raveravStand;
    /// <summary>The pointer is placed here at the end of a ride.</summary>
    public Node cursorPosition;
    /// <summary>
    /// Local height of the upper end, the lower one being 0. It must not be 0, because
    /// elevationNormalized divides by it.
    /// </summary>
    public float surfaceElevation;
    public bool debugAutostart;
    public NavObstacle staircaseObstacle;

    public float elevation, elevationTarget, elevationVelocity;
    public bool moving, haveRavida, haveRaverav;
    public PlayingAudioEventClip insideSound, outsideSound;

    /// <summary>
    /// The comparison is exact, so between the two ends both atTop and atBottom are false.
    /// </summary>
    public bool atTop => elevation == surfaceElevation;
    public bool atBottom => elevation == 0;
    public float elevationNormalized => elevation / surfaceElevation;

    static bool IsDebugging => DebugManager.Debug;

    protected override void Start()
    {
        EventManager.AddEventListener("pew-move-to-top", OnMoveToTop);
        EventManager.AddEventListener("pew-move-to-bottom", OnMoveToBottom);
        EventManager.AddEventListener("pew-collect-passengers", OnCollectPassengers);
        EventManager.AddEventListener("pew-release-passengers", OnReleasePassengers);
    }

    // ---- script methods

    public void CollectPassengers() => EventManager.TriggerEvent("pew-collect-passengers");
    public void ReleasePassengers() => EventManager.TriggerEvent("pew-release-passengers");
    public void MoveToTop() => EventManager.TriggerEvent("pew-move-to-top");
    public void MoveToBottom() => EventManager.TriggerEvent("pew-move-to-bottom");

    /// <summary>Starts a ride to the other end if both passengers are seated.</summary>
    public void Dispatch()
    {
        if (!haveRavida || !haveRaverav) return;
        // From any height other than the bottom, the ride goes down.
        if (atBottom) MoveToTop();
        else MoveToBottom();
    }

    public void SnapToTop() => SnapTo(surfaceElevation);
    public void SnapToBottom() => SnapTo(0);

    void SnapTo(float newElevation)
    {
        // The target is set too, or else Update would move the pew back towards the old one.
        elevation = elevationTarget = newElevation;
        elevationVelocity = 0;
        ApplyElevation();
    }

    // ---- passengers

    void OnCollectPassengers()
    {
        // Arrive lifts suppressAll, whereas pewActor stays suppressed until both passengers have
        // stood up again.
        pewActor.suppress = Actor.suppressAll = true;
        haveRavida = haveRaverav = false;
        StartCoroutine(SeatPassenger(ravida, ravidaStand, () => haveRavida = true));
        StartCoroutine(TimeUtils.Delay(() => StartCoroutine(SeatPassenger(raverav, raveravStand, () => haveRaverav = true)), SecondPassengerDelay));
    }

    IEnumerator<Wait> SeatPassenger(CharacterManager character, Node stand, Action onSeated)
    {
        yield return StartCoroutine(character.MoveToAndWait(stand));
        bool isSeated = false;
        var sitMovement = character.Get<CharacterSitMovement>();
        sitMovement.RaiseSitLayers();
        sitMovement.SitDown(stand, () => isSeated = true);
        // Each frame closes 4 * Delta of the remaining gap, about 7% at 60 frames per second. The
        // cap of 1 prevents overshooting in frames longer than 0.25 seconds.
        while (!isSeated)
        {
            // Covers the remaining distance to the seat while the character sits down.
            if (!character.agent.enabled) character.node.Position = Vector3.Lerp(character.node.Position, stand.Position, MathF.Min(4 * Clock.Delta, 1));
            yield return null;
        }
        // As a child of the pew, the character is carried along by ApplyElevation. The flag has to
        // be set before OnPassengerSeated checks it.
        character.node.SetParent(pew);
        onSeated();
        OnPassengerSeated();
    }

    void OnPassengerSeated()
    {
        // Whoever sits down first ends here, so the event goes out once, after the second.
        if (!haveRavida || !haveRaverav) return;
        EventManager.TriggerEvent("pew-passengers-seated");
        if (IsDebugging && debugAutostart) Dispatch();
    }

    void OnReleasePassengers()
    {
        if (staircaseObstacle.Exists()) staircaseObstacle.enabled = false;
        ReleasePassenger(ravida, () => haveRavida = false);
        ReleasePassenger(raverav, () => haveRaverav = false);
    }

    void ReleasePassenger(CharacterManager character, Action onStandingUp) => character.Get<CharacterSitMovement>().StandUp(() =>
    {
        onStandingUp();
        character.node.SetParent(null);
        OnPassengerStanding();
    });

    void OnPassengerStanding()
    {
        // The first to stand up ends here, because the other's flag is still set.
        if (haveRavida || haveRaverav) return;
        // Re-enabling the collider makes all trigger volumes around Raverav report her again.
        raverav.myCollider.enabled = false;
        raverav.myCollider.enabled = true;
        pewActor.suppress = false;
        EventManager.TriggerEvent("pew-passengers-standing");
    }

    // ---- ride

    void OnMoveToTop() => StartRide(surfaceElevation);
    void OnMoveToBottom() => StartRide(0);

    /// <summary>
    /// Blocks input and actors and sets the target; Update does the moving, and Arrive lifts both
    /// blocks.
    /// </summary>
    void StartRide(float newElevation)
    {
        insideSound = AudioEventManager.main.GetClip("inside");
        outsideSound = AudioEventManager.main.GetClip("outside");
        Actor.suppressAll = true;
        moving = true;
        elevationTarget = newElevation;
        EventManager.TriggerEvent("disable-input");
        EventManager.TriggerEvent("pew-started");
    }

    protected override void Update()
    {
        elevation = Maths.AccelerateTowards(elevation, elevationTarget, ref elevationVelocity, Acceleration, TopSpeed);
        if (moving)
        {
            // Stays 0 for the lower three quarters and rises to 1 at the top: with a
            // surfaceElevation of 8, the sounds cross-fade between 6 and 8.
            float surfaceFraction = Lerp.EaseInOut(0, 1, elevationNormalized, 0.75f, 0.25f);
            outsideSound?.SetVolume(0.25f * surfaceFraction);
            insideSound?.SetVolume(1 - surfaceFraction);
            // On the way down, the player character is already Vidizazov, who is at the bottom: the listener has to follow the pew.
            AudioManager.main.audioListenerTargetTransform = pew;
            if (elevation == elevationTarget) Arrive();
        }
        ApplyElevation();
    }

    void Arrive()
    {
        // Cleared so that Update calls this method once per ride.
        moving = false;
        if (cursorPosition.Exists())
        {
            var viewportPosition = Camera.Main.WorldToViewport(cursorPosition.Position);
            Pointer.position = new Vector2(viewportPosition.X, viewportPosition.Y);
        }
        EventManager.TriggerEvent("enable-input");
        EventManager.TriggerEvent("pew-stopped");
        EventManager.TriggerEvent(atTop ? "pew-reached-top" : "pew-reached-bottom");
        Actor.suppressAll = false;
        if (atBottom && staircaseObstacle.Exists()) staircaseObstacle.enabled = true;
        insideSound = outsideSound = null;
        AudioManager.main.OnSwitchPlayer();
        // Removes the clip that the ride has just faded to silence.
        AudioEventManager.main.RemoveClip(atTop ? "inside" : "outside");
        if (IsDebugging && debugAutostart) ReleasePassengers();
    }

    /// <summary>
    /// Runs every frame, even at rest, so a height set directly on the node is overwritten.
    /// </summary>
    void ApplyElevation() => pew.LocalPosition = pew.LocalPosition with { Y = elevation };
}
