namespace Clv;

/// <summary>Below the mountain: how two people come to sit on a tram, where they are found again, and how they part.</summary>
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
    /// <summary>Where she stands at first, and where she goes to look for a way.</summary>
    public Node raveravOpeningPosition, raveravExplorePosition;
    public TextAsset openingConversation;
    public CharacterManager raverav;
    public CharacterPointOfInterest ravidaPoi;
    public DavivurMineRavidaEndingSequence ravidaEndingSequence;

    protected override void Start()
    {
        EventManager.AddEventListener("tram-light-off", () => Actor.suppressAll = true);
        EventManager.AddEventListener("tram-light-on", () => Actor.suppressAll = false);
        EventManager.AddEventListener("davivur-mine-exit-decision", DecideExit);
        GameStateManager.SetGameVar("ravida-limp", true);
        debugSkipIntro = false;
        if (IsMet("davivur-mine-collapse-happened")) Resume();
        else Begin();
    }

    void Resume()
    {
        RaveravSnapToTram();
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

    // ---- the first time

    void Begin()
    {
        tram.WarpToA();
        tramTrigger.disableInput = true;
        tramLight.LightOffImmediate();
        tramSounds.enabled = tramSparks.enabled = false;
        ravidaPoi.poi = raverav.focus;
        raverav.SnapTo(raveravOpeningPosition, true);
        GameStateManager.SetGameVar("none:ephemera", "slip");
        StartCoroutine(TimeUtils.DelayOneFrame(() => StartCoroutine(Conversations.Play(openingConversation))));
        EventManager.AddEventListener("activate-tram-power", () =>
        {
            tramSounds.enabled = tramSparks.enabled = true;
            tramLight.ToggleLight();
        });
        EventManager.AddEventListener("complete-mine-collapse-intro-conversation", () =>
        {
            GameStateManager.Save();
            davivurRaverav.MountTram(SetOff);
        });
    }

    void SetOff()
    {
        Actor.suppressAll = tramTrigger.disableInput = false;
        ravidaPoi.poi = null;
        EventManager.TriggerEvent("raverav-on-tram");
    }

    // ---- the ways out

    void DecideExit()
    {
        if (IsMet("davivur-mine-raverav-end")) RaveravFork();
        else if (IsMet("davivur-mine-ravida-end")) RavidaFork();
        GameStateManager.Save();
    }

    public void RaveravFork() => LetHerGo(() => SceneChangeManager.TravelToScene("DavivurMineRemains"));

    public void RavidaFork() => LetHerGo(() =>
    {
        ravidaPoi.poi = null;
        EventManager.TriggerEvent("raverav-left-exit-scene");
        Actor.suppressAll = false;
        ravidaEndingSequence.Run();
    });

    void LetHerGo(Action then)
    {
        ravidaPoi.poi = raverav.focus;
        Actor.suppressAll = tramTrigger.disableInput = true;
        StartCoroutine(StepOffAndLeave(then));
    }

    IEnumerator<Wait> StepOffAndLeave(Action then)
    {
        // Nobody gets off while it still rolls.
        while (tram.velocity != 0) yield return null;
        bool off = false;
        davivurRaverav.UnmountTram(() => off = true);
        while (!off) yield return null;
        // The first flight leads away from there.
        yield return StartCoroutine(raverav.MoveToAndWait(raveravExplorePosition, 12));
        then();
    }

    // ---- for scripts

    public void RaveravMountTram() => davivurRaverav.MountTram(null);
    public void RaveravUnmountTram() => davivurRaverav.UnmountTram(null);
    public void RaveravSnapToTram() => davivurRaverav.SnapToTram();

    public void DebugSkipIntro()
    {
        RaveravSnapToTram();
        GameStateManager.SetGameVar("davivur-mine-found-turntable", true);
        StartCoroutine(TimeUtils.DelayOneFrame(tram.WarpToCenter));
    }
}
