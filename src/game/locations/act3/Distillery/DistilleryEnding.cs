namespace Clv;

/// <summary>The ending: when the player character comes to the altar after the tour, the others gather there, too, and Ravida empties a glass.</summary>
public partial class DistilleryEnding : VexelBehavior
{
    /// <summary>Seconds from "return-hardhats" until <see cref="OnHardhatsReturned"/>.</summary>
    const float OutOfViewDuration = 2;
    /// <summary>Waypoint on the road, to which a shuttle in front of the altar is moved.</summary>
    const string RemovedShuttleWaypoint = "Last lamp";

    [Singleton] public static DistilleryEnding main;

    public CharacterManager vidizazov, ravida, raverav;
    /// <summary>Positions at which the characters gather, and their positions while Ravida drinks.</summary>
    public Node vidizazovStandInitial, ravidaStandInitial, raveravStandInitial, vidizazovStand, ravidaStand, raveravStand;
    public Node poiAddingMachine, altarCameraHint, edgeCameraHint;
    public Node endingTrigger, controlRoomTrigger, endingObstacles;
    /// <summary>The conversations before and after the drink.</summary>
    public TextAsset beforeDrinkConversation, afterDrinkConversation;
    public Actor drinkActor, endTourActor;

    public bool endingAllowed, endingHasStarted;
    CameraControl endingControl;
    /// <summary>Vidizazov's walk to his final position. He is the last one to set off.</summary>
    Coroutine vidizazovWalk;

    protected override void Create()
    {
        glowRenderer = endingGlow.Get<Renderer>();
    }

    protected override void Start()
    {
        SetActive(false, endingTrigger, ending);
        endingControl = DistilleryCameraRig.main.rig.controls["Ending"];
        PrepareLight();
        PrepareDrink();
        EventManager.AddEventListener("end-tour-end-conversation", OnEndTourEndConversation);
        EventManager.AddEventListener("ending-blocking", Blocking);
        EventManager.AddEventListener("end-scene", EndScene);
        EventManager.AddEventListener("shuttle-passengers-dismounted", OnShuttlePassengersDismounted);
        EventManager.AddEventListener("return-hardhats", () => StartCoroutine(TimeUtils.Delay(OnHardhatsReturned, OutOfViewDuration)));
        // In the first frame, the shuttle has not been moved to its saved position yet.
        StartCoroutine(TimeUtils.DelayOneFrame(() =>
        {
            if (IsMet("distillery-tour-completed"))
            {
                UpdateEndingAllowed();
                DistilleryShuttle.main.enableHeadlights = false;
            }
            if (IsMet("distillery-shuttle-waypoint=Parked")) OnShuttlePassengersDismounted();
        }));
    }

    static void SetActive(bool active, params Node[] nodes)
    {
        foreach (var item in nodes)
            if (item.Exists()) item.IsActive = active;
    }

    // ---- end of the tour

    void OnEndTourEndConversation() => UpdateEndingAllowed();

    static bool IsShuttleAtAltar => DistilleryShuttleWaypoint.GetClosestWaypoint()?.name == "Left gate";
    /// <summary>Whether the shuttle is at <see cref="RemovedShuttleWaypoint"/> after the hard hats have been returned.</summary>
    public static bool IsShuttleRemoved => IsMet("distillery-returned-hardhats") && DistilleryShuttleWaypoint.GetClosestWaypoint()?.name == RemovedShuttleWaypoint;

    /// <summary>A shuttle in front of the altar would hide the ending, and players who leave it there would start the ending at once:
    /// then the hard hats have to be returned first.</summary>
    void UpdateEndingAllowed() => endingAllowed = !IsShuttleAtAltar || IsMet("distillery-returned-hardhats");

    void OnShuttlePassengersDismounted()
    {
        if (DistilleryShuttle.main.shuttleOnlyArea || !IsMet("distillery-completed-truck-sequence+!distillery-tour-completed")) return;
        DistilleryShuttle.main.enableHeadlights = false;
        StartCoroutine(EndTour());
    }

    /// <summary>Waits until no conversation or action is running, then starts the last conversation of the tour.</summary>
    IEnumerator<Wait> EndTour()
    {
        while (DialogManager.main.dialogRunning || Actor.current.Exists()) yield return null;
        endTourActor.Trigger("Talk");
    }

    void OnHardhatsReturned()
    {
        if (IsShuttleAtAltar) DistilleryShuttleWaypoint.GetWaypointByName(RemovedShuttleWaypoint)?.Restore();
        endingAllowed = true;
    }

    // ---- altar

    void OnTriggerStay(Collider other)
    {
        // A player character who only crosses the volume may still be on the way to return the hard hats.
        if (endingAllowed && other.node.tag == "Player" && myCollider.Contains(vidizazov.agent.destination)) StartEnding();
    }

    void StartEnding()
    {
        if (endingHasStarted) return;
        endingTime = 0;
        endingHasStarted = true;
        mainLightIntensity = DistilleryStaging.main.mainLight.intensity;
        Marker.main.Lock();
        // With a mobility of 0, the characters walk slowly.
        foreach (var character in (CharacterManager[])[raverav, ravida, vidizazov]) character.SetMobility(0);
        SetActive(false, edgeCameraHint, controlRoomTrigger, poiAddingMachine);
        SetActive(true, endingObstacles, endingTrigger);
        DistilleryCameraRig.main.vidizazovActor.hintOverride = altarCameraHint;
        DistilleryCameraRig.main.rig.Blend("Ending", 1, 1);
        glowRenderer.enabled = true;
        LoadSounds();
        EventManager.TriggerEvent("disable-degauss");
        EventManager.TriggerEvent("disable-tour-blocking");
        StartCoroutine(GatherCharacters());
    }

    IEnumerator<Wait> GatherCharacters()
    {
        foreach (var character in (CharacterManager[])[raverav, ravida, vidizazov])
        {
            character.ClearFollow();
            character.ClearMove();
        }
        yield return StartCoroutine(CharacterMovementExtensions.MoveToAndWait((raverav, raveravStandInitial), (ravida, ravidaStandInitial), (vidizazov, vidizazovStandInitial)));
        StartCoroutine(Conversations.Play(beforeDrinkConversation));
    }

    /// <summary>Sends the characters to their final positions, one after the other.</summary>
    void Blocking()
    {
        Marker.main.Lock();
        raverav.ClearMove();
        ravida.ClearMove();
        StartCoroutine(raverav.MoveToAndWait(raveravStand));
        StartCoroutine(TimeUtils.Delay(() => StartCoroutine(ravida.MoveToAndWait(ravidaStand)), 2));
        vidizazovWalk = StartCoroutine(MoveVidizazovLast());
    }

    IEnumerator<Wait> MoveVidizazovLast()
    {
        yield return Wait.Seconds(4);
        yield return StartCoroutine(vidizazov.MoveToAndWait(vidizazovStand));
    }

    void EndScene()
    {
        GameStateManager.SetGameVar("distillery-scene-completed", "true", true);
        EventManager.TriggerEvent("disable-input");
        StartCoroutine(TimeUtils.Delay(() => SceneChangeManager.TravelToScene("BureauActThree", titleless: true), 13));
    }
}
