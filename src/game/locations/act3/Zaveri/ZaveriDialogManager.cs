namespace Clv;

/// <summary>What comes when: titles, drawings, talks, and the way back to the hall. A machine that is broken does not get far.</summary>
[Order(50)]
public partial class ZaveriDialogManager : VexelBehavior
{
    const string Next = "zaveri-next-scene";

    public List<ZaveriSubScene> scenes = [];
    public ZaveriTypewriterBuffer typewriterBuffer;
    /// <summary>On which the machine draws.</summary>
    public Node glass;
    public float titleDuration = 7;
    public bool debugForceGlitch, debugForceFull, debugTestConversation;
    public bool waitingForDegauss;

    static ZaveriSimulation simulation => ZaveriSimulation.main;
    static ZaveriStaging staging => ZaveriStaging.main;

    protected override void Start()
    {
        EventManager.AddEventListener("zaveri-scene-continue", () => StartCoroutine(SceneContinue()));
        EventManager.AddEventListener("degauss", OnDegauss);
        StartCoroutine(Begin());
    }

    IEnumerator<Wait> Begin()
    {
        if (DebugManager.Debug && debugForceFull)
        {
            GameStateManager.SetGameVar("zaveri-degausser-mentioned", true);
            return StartFull();
        }
        if (DebugManager.Debug && debugForceGlitch) return StartGlitch();
        if (DebugManager.Debug && debugTestConversation) return StartResources();
        if (GameStateManager.CheckCondition("zaveri-skip-to-resources", false))
        {
            DebugManager.Log("test resources");
            return StartResources();
        }
        return GameStateManager.CheckCondition("hotmk-talked-to-donald-after-hard-winter", false) ? StartFull() : StartGlitch();
    }

    static Wait Pause(float seconds) => new PausableWaitForSeconds(seconds);

    IEnumerator<Wait> StartFull()
    {
        GameStateManager.SetGameVar("zaveri-played-full", "true");
        GameStateManager.SetGameVar(Next, "road");
        Break(false);
        staging.FullView();
        yield return null;
        AudioEventManager.main.FadeIn("zaveri-title", 0.5f);
        Caption("[elegant, lively synthesizer music]", "Captions.json|72");
        ZaveriLighting.main.lightTimeTarget = 1;
        yield return Pause(12);
        staging.CloseupView();
        yield return Pause(4);
        simulation.Load("title-zaveri");
        yield return Pause(8);
        simulation.Reset();
        yield return Pause(4);
        yield return StartCoroutine(SceneContinue());
    }

    IEnumerator<Wait> StartGlitch()
    {
        GameStateManager.SetGameVar("zaveri-played-glitch", "true");
        Break(true);
        Caption("[noisy, broken synthesizer music]", "Captions.json|71");
        yield return Pause(6);
        staging.CloseupView();
        yield return Pause(2);
        simulation.Load("title-zaveri");
        yield return Pause(6);
        simulation.Reset();
        yield return Pause(2);
        var road = SubScene("road-glitch");
        simulation.Load("title-road", 1.5f, false);
        yield return Pause(12);
        staging.FullView();
        yield return Pause(2);
        ShowConversation(road.conversationXml);
    }

    IEnumerator<Wait> StartResources()
    {
        yield return null;
        Break(false);
        staging.CloseupView();
        ZaveriLighting.main.lightTimeTarget = 1;
        ShowConversation(SubScene("resources").conversationXml);
        simulation.Load("resources", 1.5f, false);
    }

    static void Break(bool broken) => simulation.glitched = ZaveriGlitchSound.main.enabled = broken;

    /// <summary>When it is gone, so is what its light has left on the glass.</summary>
    void Caption(string text, string tid)
    {
        Subtitler.main.LocAndShowCaptionAfterDelay(2, text, tid);
        StartCoroutine(TimeUtils.Delay(ZaveriDisplay.main.ClearGhosting, Subtitler.defaultCaptionTime + 2.1f));
    }

    /// <summary>For developers: begins with one of the chapters.</summary>
    public IEnumerator<Wait> TestZaveriScene(string name)
    {
        Break(false);
        GameStateManager.SetGameVar(Next, name);
        yield return StartCoroutine(SceneContinue());
    }

    ZaveriSubScene SubScene(string name) => scenes.Find(s => s.name == name) ?? throw new InvalidOperationException("No sub scene called " + name);

    IEnumerator<Wait> SceneContinue()
    {
        string next = GameStateManager.GetGameVar(Next).ToString();
        GameStateManager.Save();
        if (next == "end")
        {
            DoEnd();
            yield break;
        }
        if (next == "wait-for-degauss")
        {
            yield return Pause(1);
            staging.CloseupView();
            waitingForDegauss = true;
            yield break;
        }
        var scene = SubScene(next);
        simulation.Load(scene.simulationSceneName, 3.5f, false);
        yield return Pause(2);
        if (scene.zoomCamera) staging.CloseupView();
        yield return Pause(scene.name.StartsWith("title") ? titleDuration + 2 : 2);
        if (!string.IsNullOrEmpty(scene.audioClipEvent)) AudioEventManager.main.FadeIn(scene.audioClipEvent, scene.audioFadeInSpeed);
        yield return Pause(scene.timeoutBeforeDialog - titleDuration);
        staging.FullView();
        ShowConversation(scene.conversationXml);
    }

    void OnDegauss()
    {
        if (!waitingForDegauss) return;
        waitingForDegauss = false;
        GameStateManager.SetGameVar(Next, "hotmk-glitch");
        StartCoroutine(SceneContinue());
    }

    public void DoEnd()
    {
        simulation.Reset();
        ZaveriLighting.main.lightTimeTarget = 0;
        EventManager.TriggerEvent("disable-input");
        StartCoroutine(TimeUtils.Delay(() => SceneChangeManager.TravelToScene("Hotmk"), 6));
    }

    public void ShowConversation(TextAsset xml) => StartCoroutine(Tell(xml));

    /// <summary>Its window has no light of its own: the machine has. Where there is nothing to be told, one is led back.</summary>
    IEnumerator<Wait> Tell(TextAsset xml)
    {
        bool told = false;
        yield return StartCoroutine(Conversations.Play(xml, BesideTheGlass, () =>
        {
            told = true;
            var talk = DialogManager.main.activeConversations[^1];
            if (talk is ModernConversation modern) modern.window.Get<WindowPanel>().useGlow = false;
            talk.SetupZaveriPrinter(typewriterBuffer);
        }));
        if (!told) DoEnd();
    }

    void BesideTheGlass(DialogWindowConfig window)
    {
        window.classic.arrow = false;
        window.classic.avoided.Add(glass);
        if (Devices.Display.Width > Devices.Display.Height) window.modern.regularPlacement = DialogWindowPlacement.Side;
    }
}
