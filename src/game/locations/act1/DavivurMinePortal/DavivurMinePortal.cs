/*
 * Runs the entrance scene as a chain of named events. Start registers the handlers, then either
 * plays the intro or, if the story variable is already set, jumps to the state after the meeting.
 * During the meeting, two coroutines each set a ready flag, and the actors are released once both
 * are set. Later events darken the scene, exchange Ravida for his second model and start the
 * collapse, which ends in travel to the mine. Independently of these steps, Update moves the mist,
 * loudspeakers and rubble, the latter two by the measured loudness.
 */
namespace Clv;

/// <summary>Directs the scene at the mine's entrance: Ravida and Raverav meet, use the loudspeakers, and cause a collapse.</summary>
[Order(50)]
public class DavivurMinePortal : VexelBehavior
{
    const string MetRaveravVariable = "met-raverav";
    /// <summary>RMS loudness at which <see cref="volume"/> is 1.</summary>
    const float FullVolumeRms = 0.2f;

    public bool debugSkipIntro;
    public Node rubble, rubbleShake, mist, loudspeaker1, loudspeaker2;
    public CharacterManager ravida, raverav;
    /// <summary>Second model of Ravida, at the microphone. It replaces him after the lights have gone out.</summary>
    public Node ravidaUsingPA;
    /// <summary>Carries the lantern when Ravida runs into the mine.</summary>
    public Node ravidaHand;
    public DavivurMinePortalLights portalLights;
    public DavivurMinePortalPASounds portalSounds;
    public DavivurMinePortalRavida davivurRavida;
    public DavivurMinePortalRaverav davivurRaverav;
    public CameraRig cameraRig;
    public CameraActor viewer;
    public TextAsset introConversation;
    public float volume;
    /// <summary>Strength of the shaking, animated by the clip of the collapse. The loudness is added to it.</summary>
    public float rubbleMultiplier;
    /// <summary>
    /// Set by BringRavidaIn and TurnToRavida, in whichever order they finish; SkipToArch sets both
    /// at once.
    /// </summary>
    public bool ravidaReady, raveravReady;

    readonly Noise1 vibrate = Waves.CreateTriangle(), rubbleNoise1 = new(16), rubbleNoise2 = new(16);
    Vector3 rubbleOrigin;
    Renderer mistRenderer;

    static bool HasMetRaverav => GameStateManager.CheckCondition(MetRaveravVariable, false);

    protected override void Start()
    {
        rubbleOrigin = rubbleShake.LocalPosition;
        mistRenderer = mist.Get<Renderer>();
        rubble.IsActive = ravidaUsingPA.IsActive = false;
        AddListener("davivur-mine-portal-raverav-ends-call", () => RunIfNotMet(OnRaveravEndsCall));
        AddListener("davivur-mine-portal-raverav-pockets-phone", () => RunIfNotMet(OnRaveravPocketsPhone));
        AddListener("davivur-mine-portal-met-raverav", OnMetRaverav);
        AddListener("davivur-mine-portal-ravida-engages-pa", OnRavidaEngagesPA);
        AddListener("davivur-mine-portal-raverav-moves-clear", OnRaveravMovesClear);
        AddListener("davivur-mine-portal-lights-off", OnRaveravTurnOffLights);
        AddListener("davivur-mine-portal-collapse", OnCollapse);
        Marker.main.Lock();
        debugSkipIntro = false;
        if (HasMetRaverav) SkipToArch();
        else StartCoroutine(Intro());

        static void AddListener(string name, Action action) => EventManager.AddEventListener(name, action);
        // The variable is checked when the event arrives, not on registration, so these steps do
        // nothing once the meeting has been recorded.
        static void RunIfNotMet(Action action)
        {
            if (!HasMetRaverav) action();
        }
    }

    // ---- meeting

    IEnumerator<Wait> Intro()
    {
        // The intro does not lift this suppression itself: EnableActorsWhenReady does, after both
        // characters are ready.
        Actor.suppressAll = true;
        yield return new PausableWaitForSeconds(3);
        yield return StartCoroutine(Conversations.Play(introConversation, window => window.classic.position = new Vector2(0.5f, 0.4f)));
    }

    /// <summary>
    /// Recreates at once what the meeting leaves behind: both flags set, actors released, phone
    /// away, Raverav at the arch, exit blocked, marker unlocked and both meeting cameras blended to
    /// 0. A change to the outcome of the meeting has to be repeated here.
    /// </summary>
    void SkipToArch()
    {
        ravidaReady = raveravReady = true;
        Actor.suppressAll = false;
        RaveravCellphoneOff();
        GameStateManager.SetGameVar(MetRaveravVariable, true);
        raverav.SnapTo(Places.t["RaveravArchPosition"], true);
        raverav.LookAt(ravida.focus);
        BlockExit();
        Marker.main.Unlock();
        Marker.main.Warp(ravidaUsingPA);
        cameraRig.Blend("Initial", 0, 0);
        cameraRig.Blend("Encounter", 0, 0);
        viewer.SnapToTarget();
    }

    /// <summary>
    /// In the meeting, this is called only at the end of BringRavidaIn, so that Ravida's way in is
    /// not restricted while he walks.
    /// </summary>
    void BlockExit() => NavMeshUtils.DisableLayer(ravida.agent, NavMeshLayer.Conditional);

    public void OnRaveravEndsCall() => StartCoroutine(BringRavidaIn());

    IEnumerator<Wait> BringRavidaIn()
    {
        yield return new WaitForUnpause();
        Marker.main.Drop(Places.P("RavidaEnterPosition"), true, true);
        ravida.LookAt(raverav.focus);
        // A fixed time, not a check that Ravida has arrived: a longer way in needs a longer wait.
        yield return Wait.Seconds(9);
        ravidaReady = true;
        EnableActorsWhenReady();
        BlockExit();
    }

    void OnRaveravPocketsPhone()
    {
        RaveravCellphoneOff();
        StartCoroutine(TurnToRavida());
    }

    IEnumerator<Wait> TurnToRavida()
    {
        raverav.LookAt(ravida.focus);
        yield return Wait.Seconds(1);
        cameraRig.Blend("Initial", 0, 3);
        cameraRig.Blend("Encounter", 1, 3);
        // Unlike Ravida's fixed wait, this one lasts as long as the walk, so the time at which
        // Raverav is ready depends on his path.
        yield return StartCoroutine(raverav.MoveToAndWait(Places.t["RaveravLookAtStrangerPosition"]));
        raveravReady = true;
        EnableActorsWhenReady();
    }

    /// <summary>
    /// Each coroutine calls this after setting its own flag. The first call finds the other flag
    /// unset and does nothing; the second releases the actors.
    /// </summary>
    void EnableActorsWhenReady()
    {
        if (ravidaReady && raveravReady) Actor.suppressAll = false;
    }

    void OnMetRaverav()
    {
        Marker.main.Unlock();
        cameraRig.Blend("Encounter", 0, 3);
        StartCoroutine(MoveRaveravToArch());
    }

    IEnumerator<Wait> MoveRaveravToArch()
    {
        yield return new PausableWaitForSeconds(3);
        ravida.ClearLook();
        raverav.ClearLook();
        // The look at Ravida was cleared above, so it is set again in the callback of the walk.
        raverav.MoveTo(Places.t["RaveravArchPosition"], () => raverav.LookAt(ravida.focus));
    }

    public void RaveravCellphoneOn() => davivurRaverav.CellphoneOn();
    public void RaveravCellphoneOff() => davivurRaverav.CellphoneOff();

    // ---- loudspeakers

    void OnRavidaEngagesPA() => cameraRig.Blend("Arch", 1, 1);
    void OnRaveravMovesClear() => raverav.MoveTo(Places.t["RaveravCollapsePosition"]);
    public void OnRaveravTurnOffLights() => StartCoroutine(LightsOff());

    IEnumerator<Wait> LightsOff()
    {
        Marker.main.Lock();
        portalLights.lightMultiplierTarget = 0;
        cameraRig.Activate("Arch");
        yield return Wait.Seconds(0.5f);
        // Only hidden: OnRunIn activates this node again and puts it where the second model
        // stands.
        ravida.node.IsActive = false;
        ravidaUsingPA.IsActive = true;
        // Puts Raverav in place even if the walk begun by OnRaveravMovesClear has not finished.
        raverav.SnapTo(Places.t["RaveravCollapsePosition"]);
        yield return Wait.Seconds(0.5f);
        portalLights.ravidaLanternTarget = 1;
        cameraRig.Activate("Arch");
    }

    // ---- collapse (timed by its clip)

    void OnCollapse()
    {
        // Input and actors stay disabled from here on, as no later step of this class enables them
        // before the scene changes.
        EventManager.TriggerEvent("disable-input");
        Actor.suppressAll = true;
        rubble.IsActive = true;
        myAnimation.Play("DavivurMinePortalCollapse");
    }

    public void OnCollapseStart()
    {
        raverav.SetMobility(1);
        // Raverav heads for the second model because Ravida's own node is still inactive, at the
        // place where he stood before the exchange.
        raverav.agent.destination = ravidaUsingPA.Position;
    }

    /// <summary>Both run into the mine.</summary>
    public void OnRunIn()
    {
        // The order matters: Ravida takes over the second model's place, and the lantern is
        // detached from its parent and given to his hand, before that model is deactivated. A
        // lantern still parented below it would disappear with it.
        ravida.node.IsActive = true;
        ravida.SnapTo(ravidaUsingPA);
        var lantern = portalLights.ravidaLantern;
        lantern.node.SetParent(null);
        lantern.attachment = ravidaHand;
        ravidaUsingPA.IsActive = false;
        ravida.SetMobility(1);
        ravida.MoveTo(Places.t["RavidaInsidePosition"]);
        raverav.MoveTo(Places.t["RaveravInsidePosition"]);
    }

    public void OnCollapseKillLantern() => portalLights.ravidaLanternTarget = 0;

    public void OnCollapseEnd()
    {
        raverav.agent.ClearPath();
        StartCoroutine(TimeUtils.Delay(() => SceneChangeManager.TravelToScene("DavivurMine"), 8, false));
    }

    protected override void Update()
    {
        mistRenderer.material.textureOffset = new Vector2((float)(Clock.Time * 0.002f), 0);
        volume = portalSounds.rms / FullVolumeRms;
        // At an RMS of 0.2, the volume is 1, and a noise value of 1 stretches the loudspeakers to
        // 1.2 times their height. In silence, the factor stays 1.
        float stretch = 1 + vibrate.Linear(Clock.Time * 9) * 0.2f * volume;
        loudspeaker1.LocalScale = loudspeaker1.LocalScale with { Y = stretch };
        loudspeaker2.LocalScale = loudspeaker2.LocalScale with { Y = stretch };
        // Loudness adds nothing up to a volume of 0.1, since 0.1 * 0.5 - 0.05 is 0. A volume of 1
        // adds 0.45, so without the clip the shake is 0.045. The loudness is capped at 1, reached
        // at a volume of 2.1; the clip's share is not.
        float shake = 0.1f * (rubbleMultiplier + Math.Clamp(volume * 0.5f - 0.05f, 0, 1));
        double t = Clock.Time * 8;
        // The offset is added to the position saved in Start, not to the current one, so the
        // rubble cannot drift away. Separate noises keep the two axes from moving in step.
        rubbleShake.LocalPosition = rubbleOrigin + new Vector3(rubbleNoise1.Linear(t), rubbleNoise2.Linear(t + 0.333f), 0) * shake;
    }
}
