/*
 * Runs the truck tour from events. Start maps each event name to a method, and most of these
 * methods just set targets, move Ravida or start a coroutine, while LateUpdate carries out the
 * gradual changes as long as tourActive is set. Starting the tour locks the marker, suppresses the
 * shuttle interaction and lets Raverav follow Ravida. Ending it first waits for the truck to come
 * to rest, then undoes these settings, records the completion and saves.
 */
namespace Clv;

/// <summary>Ravida shows the others his truck. A conversation raises the events of the tour, and makes the distillery darker in three steps.</summary>
public partial class DistilleryTruckTour : DistilleryTruck
{
    /// <summary>
    /// Seven zoom events lead from no zoom to full zoom.
    /// </summary>
    const float DarknessStep = 0.2f, ZoomStep = 1 / 7f;
    /// <summary>Initial field of view in degrees, and how much narrower it is at full zoom.</summary>
    const float WidestFov = 3, FovReduction = 1.25f;

    [Singleton] public static DistilleryTruckTour main;

    public CharacterManager ravida, raverav, vidizazov;
    public Actor shuttleInteractionActor;
    public Node backOfTruckPosition, radioPosition, tiresPosition, frontOfTruckPosition, afterTourPosition;

    public bool tourActive;
    public float zoomAmount, fov, fovTarget, fovVelocity;
    /// <summary>
    /// Counts the darkening events so far and decides in OnVignetteDarken which step comes next.
    /// </summary>
    public int vignetteCounter;
    CameraControl truckControl;

    protected override void Start()
    {
        // The base class collects the hazard renderers and starts the flashing. PrepareLights
        // needs those renderers to switch the lamps off.
        base.Start();
        truckControl = DistilleryCameraRig.main.rig.controls["Truck"];
        AddListeners();
        PrepareLights();
        PrepareCab();
    }

    void AddListeners()
    {
        // The names must match those that the conversation triggers. To add a step to the tour,
        // add a pair here.
        foreach (var (name, action) in (ReadOnlySpan<(string, Action)>)[
            ("start-truck-tour", OnStartTruckTour),
            ("end-truck-tour", OnEndTruckTour),
            ("truck-tour-enter", EnterTruck),
            ("truck-tour-exit", ExitTruck),
            ("truck-tour-lights-on", LightsOn),
            ("truck-tour-lights-off", LightsOff),
            ("truck-tour-hazards-on", HazardsOn),
            ("truck-tour-hazards-off", HazardsOff),
            ("truck-tour-cab-lights-on", CabLightsOn),
            ("truck-tour-cab-lights-off", CabLightsOff),
            ("truck-tour-wipers-on", WipersOn),
            ("truck-tour-wipers-off", WipersOff),
            ("truck-tour-start-engine", StartEngine),
            ("truck-tour-stop-engine", StopEngine),
            ("truck-tour-move-back", OnMoveToBackOfTruck),
            ("truck-tour-move-front", OnMoveToFrontOfTruck),
            ("truck-tour-move-radio", OnMoveToRadio),
            ("truck-tour-move-tires", OnMoveToTires),
            ("truck-tour-move-after", OnMoveToAfterTour),
            ("vignette-darken", OnVignetteDarken),
            ("tear-down-truck-tour", OnTearDownTruckTour),
            ("truck-tour-zoom", OnTruckTourZoom)])
            EventManager.AddEventListener(name, action);
    }

    // ---- start and end

    public void OnStartTruckTour()
    {
        Marker.main.Lock();
        EventManager.TriggerEvent("disable-tour-blocking");
        tourActive = true;
        if (shuttleInteractionActor.Exists()) shuttleInteractionActor.suppress = true;
        ravida.ClearMove();
        raverav.ClearMove();
        // Ravida leads during the tour, so he stops following before Raverav is told to follow
        // him.
        ravida.ClearFollow();
        raverav.Follow(ravida);
        ravida.MoveTo(frontOfTruckPosition);
    }

    public void OnEndTruckTour() => StartCoroutine(FinishTour());

    /// <summary>Waits until Vidizazov has left the cab, the wipers rest and the door is closed: afterwards the truck is no longer updated.</summary>
    IEnumerator<Wait> FinishTour()
    {
        // The cab is left automatically, but the wipers are only waited for. They need to be
        // switched off by their event or by the teardown, or the tour does not end.
        if (insideTruck) ExitTruck();
        while (insideTruck || wipers || doorTime > 0.01f) yield return null;
        GameStateManager.SetGameVar("distillery-completed-truck-sequence", "true", true);
        EventManager.TriggerEvent("enable-tour-blocking");
        // Stops LateUpdate, so it has to come after the wait. Earlier, the door and wipers would
        // freeze where they are.
        tourActive = false;
        Marker.main.Unlock();
        if (shuttleInteractionActor.Exists()) shuttleInteractionActor.suppress = false;
        ravida.ClearMove();
        raverav.ClearMove();
        // From here on Vidizazov leads again, with Raverav behind him and Ravida behind Raverav.
        ravida.Follow(raverav);
        raverav.Follow(vidizazov);
        EventManager.TriggerEvent("enable-degauss");
        // Comes last, so that the completion variable set above is part of the saved game.
        GameStateManager.Save();
    }

    /// <summary>
    /// Switches everything off and sends Vidizazov out of the cab, whatever the conversation has
    /// left on. ExitTruck does nothing if he is not inside or is already leaving, so FinishTour may
    /// call it too.
    /// </summary>
    public void OnTearDownTruckTour()
    {
        LightsOff();
        HazardsOff();
        CabLightsOff();
        StopEngine();
        WipersOff();
        ExitTruck();
    }

    // ---- Ravida's positions

    public void OnMoveToBackOfTruck() => MoveRavida(backOfTruckPosition);
    public void OnMoveToFrontOfTruck() => MoveRavida(frontOfTruckPosition);
    public void OnMoveToRadio() => MoveRavida(radioPosition);
    public void OnMoveToTires() => MoveRavida(tiresPosition);
    public void OnMoveToAfterTour() => MoveRavida(afterTourPosition);

    void MoveRavida(Node destination)
    {
        // Drops the move in progress first, so a new position replaces the old destination.
        ravida.ClearMove();
        ravida.MoveTo(destination);
    }

    // ---- darkness and zoom

    public void OnVignetteDarken()
    {
        // Starting from a darkness of 0, the first two events lead to 0.2 and 0.4, and the third
        // goes straight to 1.
        if (vignetteCounter == 2) DistilleryStaging.main.IncreaseDarknessTo(1);
        else DistilleryStaging.main.IncrementDarkness(DarknessStep);
        vignetteCounter++;
    }

    /// <summary>
    /// Advances from zoomAmount, not from the animated fov, so events during the animation still
    /// count in full. After three events the target is 3/7.
    /// </summary>
    public void OnTruckTourZoom() => fovTarget = zoomAmount = Math.Clamp(zoomAmount + ZoomStep, 0, 1);

    void UpdateZoom()
    {
        fov = Maths.AccelerateTowards(fov, fovTarget, ref fovVelocity, 0.1f, 0.01f);
        // The field of view narrows from 3 degrees to 1.75. The clamp keeps an overshoot of the
        // animation from going beyond these limits.
        truckControl.fieldOfView = WidestFov - FovReduction * Math.Clamp(fov, 0, 1);
    }
}
