/*
 * Runs the scene as a chain of events, callbacks and coroutines. Start either resumes at the saved
 * section or plays the introduction, which hands control to the player once Raverav has mounted
 * the tram. The exit decision later starts one of two endings, and both first wait for the tram to
 * stop and for Raverav to get off and walk away. Actor.suppressAll and the tram trigger's
 * disableInput are switched along the way to hold back input during these scenes.
 */
namespace Clv;

/// <summary>Directs the tram ride through the mine: the introduction, the return to the saved section, and the two endings.</summary>
[Order(50)]
public class DavivurMine : VexelBehavior
{
    public bool debugSkipIntro;
    public DavivurMineTram tram;
    public DavivurMineTramLight tramLight;
    public DavivurMineTramTrigger tramTrigger;
    public DavivurMineTramSounds tramSounds;
    public DavivurMineTramSparkEmitter tramSparks;
    public DavivurMineRaverav davivurRaverav;
    /// <summary>Raverav's position at the start, and her destination up the stairs when she leaves.</summary>
    public Node raveravOpeningPosition, raveravExplorePosition;
    public TextAsset openingConversation;
    public CharacterManager raverav;
    public CharacterPointOfInterest ravidaPoi;
    public DavivurMineRavidaEndingSequence ravidaEndingSequence;

    protected override void Start()
    {
        // The light events, the introduction and the endings all write this one flag. It does not
        // count requests, so the last write wins.
        EventManager.AddEventListener("tram-light-off", () => Actor.suppressAll = true);
        EventManager.AddEventListener("tram-light-on", () => Actor.suppressAll = false);
        EventManager.AddEventListener("davivur-mine-exit-decision", ApplyExitDecision);
        GameStateManager.SetGameVar("ravida-limp", true);
        debugSkipIntro = false;
        if (IsMet("davivur-mine-collapse-happened")) Resume();
        else StartIntro();
    }

    void Resume()
    {
        RaveravSnapToTram();
        // An unset or unknown section falls through to the default and starts at A.
        switch (GameStateManager.GetGameVar("davivur-mine-section").stringValue)
        {
            case "turntable":
                tram.WarpToCenter();
                EventManager.TriggerEvent("davivur-mine-commit-turntable");
                break;
            case "b": tram.WarpToB(); break;
            case "c": tram.WarpToC(); break;
            case "d": tram.WarpToD(); break;
            case "e": tram.WarpToE(); break;
            case "f": tram.WarpToF(); break;
            default: tram.WarpToA(); break;
        }
    }

    // ---- introduction

    void StartIntro()
    {
        tram.WarpToA();
        tramTrigger.disableInput = true;
        tramLight.LightOffImmediate();
        tramSounds.enabled = tramSparks.enabled = false;
        ravidaPoi.poi = raverav.focus;
        raverav.SnapTo(raveravOpeningPosition, true);
        GameStateManager.SetGameVar("none:ephemera", "slip");
        // The delay lets the listeners below be registered before the conversation starts, so that
        // its events find them.
        StartCoroutine(TimeUtils.DelayOneFrame(() => StartCoroutine(Conversations.Play(openingConversation))));
        EventManager.AddEventListener("activate-tram-power", () =>
        {
            tramSounds.enabled = tramSparks.enabled = true;
            // This toggle turns the light on only because LightOffImmediate has switched it off
            // before.
            tramLight.ToggleLight();
        });
        EventManager.AddEventListener("complete-mine-collapse-intro-conversation", () =>
        {
            GameStateManager.Save();
            // EndIntro runs as the callback of MountTram, so the trigger stays disabled until she
            // is aboard.
            davivurRaverav.MountTram(EndIntro);
        });
    }

    /// <summary>
    /// Undoes the restrictions of StartIntro, apart from the sounds, sparks and light, which
    /// "activate-tram-power" has its own listener for.
    /// </summary>
    void EndIntro()
    {
        Actor.suppressAll = tramTrigger.disableInput = false;
        ravidaPoi.poi = null;
        EventManager.TriggerEvent("raverav-on-tram");
    }

    // ---- endings

    void ApplyExitDecision()
    {
        // If both variables are met, Raverav's ending wins; if neither is, the game is only saved.
        // The forks merely start a coroutine, so the save happens before the ending has played
        // out.
        if (IsMet("davivur-mine-raverav-end")) RaveravFork();
        else if (IsMet("davivur-mine-ravida-end")) RavidaFork();
        GameStateManager.Save();
    }

    /// <summary>
    /// Actors and tram input stay blocked up to the change of scene.
    /// </summary>
    public void RaveravFork() => StartRaveravExit(() => SceneChangeManager.TravelToScene("DavivurMineRemains"));

    /// <summary>
    /// Ravida's ending goes on in this scene, so the actors are released before its sequence runs,
    /// while the tram trigger stays disabled.
    /// </summary>
    public void RavidaFork() => StartRaveravExit(() =>
    {
        ravidaPoi.poi = null;
        EventManager.TriggerEvent("raverav-left-exit-scene");
        Actor.suppressAll = false;
        ravidaEndingSequence.Run();
    });

    /// <summary>
    /// Input is blocked before the coroutine starts, so it is already off while the tram is still
    /// rolling to a stop.
    /// </summary>
    void StartRaveravExit(Action onFinished)
    {
        ravidaPoi.poi = raverav.focus;
        Actor.suppressAll = tramTrigger.disableInput = true;
        StartCoroutine(StepOffAndLeave(onFinished));
    }

    IEnumerator<Wait> StepOffAndLeave(Action onFinished)
    {
        // Raverav can only get off while the tram stands still: until then, the request would be ignored.
        while (tram.velocity != 0) yield return null;
        // The callback sets this local flag, and the loop below checks it once per frame, which
        // turns the callback into a step of the coroutine.
        bool hasGotOff = false;
        davivurRaverav.UnmountTram(() => hasGotOff = true);
        while (!hasGotOff) yield return null;
        // She needs a long timeout: the first flight of stairs leads away from her destination.
        yield return StartCoroutine(raverav.MoveToAndWait(raveravExplorePosition, 12));
        // Runs last, so neither ending proceeds while she is still walking.
        onFinished();
    }

    // ---- script methods

    public void RaveravMountTram() => davivurRaverav.MountTram(null);
    public void RaveravUnmountTram() => davivurRaverav.UnmountTram(null);
    public void RaveravSnapToTram() => davivurRaverav.SnapToTram();

    /// <summary>
    /// Jumps to the turntable: Raverav is placed at once, and the tram is moved a frame later.
    /// Unlike the "turntable" case of Resume, this triggers no commit event.
    /// </summary>
    public void DebugSkipIntro()
    {
        RaveravSnapToTram();
        GameStateManager.SetGameVar("davivur-mine-found-turntable", true);
        StartCoroutine(TimeUtils.DelayOneFrame(tram.WarpToCenter));
    }
}
