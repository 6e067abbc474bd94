/*
 * Start picks one opening: full, glitched or straight to the resources conversation. From then on
 * the game variable "zaveri-next-scene" steers the visit: conversations set it, and the event
 * "zaveri-scene-continue" makes SceneContinue load the sub-scene it names and start the next
 * conversation. Two values are no sub-scenes: "end" leaves for the hall, and "wait-for-degauss"
 * pauses until OnDegauss resumes the chain. The steps are coroutines, so their pauses set the
 * timing of picture, sound and dialog.
 */
namespace Clv;

/// <summary>Runs the visit to the machine: titles, simulation scenes, conversations, and the return to the hall. The broken machine only has one conversation.</summary>
[Order(50)]
public partial class ZaveriDialogManager : VexelBehavior
{
    const string NextSceneVariable = "zaveri-next-scene";

    public List<ZaveriSubScene> scenes = [];
    public ZaveriTypewriterBuffer typewriterBuffer;
    /// <summary>The screen of the machine, which dialog windows avoid.</summary>
    public Node glass;
    public float titleDuration = 7;
    public bool debugForceGlitch, debugForceFull, debugTestConversation;
    /// <summary>
    /// True only between the "wait-for-degauss" step and the next "degauss" event.
    /// </summary>
    public bool waitingForDegauss;

    static ZaveriSimulation Simulation => ZaveriSimulation.main;
    static ZaveriStaging Staging => ZaveriStaging.main;

    protected override void Start()
    {
        EventManager.AddEventListener("zaveri-scene-continue", () => StartCoroutine(SceneContinue()));
        EventManager.AddEventListener("degauss", OnDegauss);
        StartCoroutine(Begin());
    }

    /// <summary>
    /// Contains no yield itself: it hands the chosen routine to StartCoroutine. The first match
    /// wins, and the debug switches count only in debug mode.
    /// </summary>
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
        // SceneContinue reads this at the end of the routine, so "road" follows the title.
        GameStateManager.SetGameVar(NextSceneVariable, "road");
        SetGlitched(false);
        Staging.FullView();
        yield return null;
        AudioEventManager.main.FadeIn("zaveri-title", 0.5f);
        ShowCaption("[elegant, lively synthesizer music]", "Captions.json|72");
        ZaveriLighting.main.lightTimeTarget = 1;
        yield return Pause(12);
        Staging.CloseupView();
        yield return Pause(4);
        Simulation.Load("title-zaveri");
        yield return Pause(8);
        Simulation.Reset();
        yield return Pause(4);
        yield return StartCoroutine(SceneContinue());
    }

    IEnumerator<Wait> StartGlitch()
    {
        GameStateManager.SetGameVar("zaveri-played-glitch", "true");
        SetGlitched(true);
        ShowCaption("[noisy, broken synthesizer music]", "Captions.json|71");
        yield return Pause(6);
        Staging.CloseupView();
        yield return Pause(2);
        Simulation.Load("title-zaveri");
        yield return Pause(6);
        Simulation.Reset();
        yield return Pause(2);
        // This path names its scenes directly and leaves the next-scene variable alone. The
        // conversation starts 30 seconds after the beginning: 6 + 2 + 6 + 2 + 12 + 2.
        var road = FindSubScene("road-glitch");
        Simulation.Load("title-road", 1.5f, false);
        yield return Pause(12);
        Staging.FullView();
        yield return Pause(2);
        ShowConversation(road.conversationXml);
    }

    IEnumerator<Wait> StartResources()
    {
        yield return null;
        SetGlitched(false);
        Staging.CloseupView();
        ZaveriLighting.main.lightTimeTarget = 1;
        ShowConversation(FindSubScene("resources").conversationXml);
        Simulation.Load("resources", 1.5f, false);
    }

    /// <summary>
    /// Both must agree: while ZaveriGlitchSound is disabled, it ignores the noise peaks of the
    /// beam.
    /// </summary>
    static void SetGlitched(bool glitched) => Simulation.glitched = ZaveriGlitchSound.main.enabled = glitched;

    /// <summary>Shows a caption after two seconds, and clears the glass when its time is over.</summary>
    void ShowCaption(string text, string tid)
    {
        Subtitler.main.LocAndShowCaptionAfterDelay(2, text, tid);
        // The caption appears after 2 seconds, so the clearing comes a tenth of a second after its
        // default time has passed.
        StartCoroutine(TimeUtils.Delay(ZaveriDisplay.main.ClearGhosting, Subtitler.defaultCaptionTime + 2.1f));
    }

    /// <summary>For developers: starts with the given sub-scene.</summary>
    public IEnumerator<Wait> TestZaveriScene(string name)
    {
        SetGlitched(false);
        GameStateManager.SetGameVar(NextSceneVariable, name);
        yield return StartCoroutine(SceneContinue());
    }

    /// <summary>
    /// Throws on an unknown name, so callers must deal with the special values "end" and
    /// "wait-for-degauss" first.
    /// </summary>
    ZaveriSubScene FindSubScene(string name) => scenes.Find(s => s.name == name) ?? throw new InvalidOperationException("No sub scene called " + name);

    IEnumerator<Wait> SceneContinue()
    {
        string next = GameStateManager.GetGameVar(NextSceneVariable).ToString();
        // The variable already names the coming step, so the saved game does too.
        GameStateManager.Save();
        if (next == "end")
        {
            DoEnd();
            yield break;
        }
        // The coroutine ends here instead of looping; OnDegauss starts a new one.
        if (next == "wait-for-degauss")
        {
            yield return Pause(1);
            Staging.CloseupView();
            waitingForDegauss = true;
            yield break;
        }
        var scene = FindSubScene(next);
        Simulation.Load(scene.simulationSceneName, 3.5f, false);
        yield return Pause(2);
        if (scene.zoomCamera) Staging.CloseupView();
        yield return Pause(scene.name.StartsWith("title") ? titleDuration + 2 : 2);
        if (!string.IsNullOrEmpty(scene.audioClipEvent)) AudioEventManager.main.FadeIn(scene.audioClipEvent, scene.audioFadeInSpeed);
        // The title time is subtracted for every sub-scene, but only titles waited for it above.
        // With titleDuration 7 and a timeout of 10, a title waits 2 + 9 + 3 = 14 seconds before
        // its dialog, another sub-scene 2 + 2 + 3 = 7.
        yield return Pause(scene.timeoutBeforeDialog - titleDuration);
        Staging.FullView();
        ShowConversation(scene.conversationXml);
    }

    void OnDegauss()
    {
        if (!waitingForDegauss) return;
        // Cleared first, so that later uses of the button don't start the sub-scene again.
        waitingForDegauss = false;
        // The variable still holds "wait-for-degauss"; unchanged, it would send SceneContinue back
        // to waiting.
        GameStateManager.SetGameVar(NextSceneVariable, "hotmk-glitch");
        StartCoroutine(SceneContinue());
    }

    /// <summary>
    /// Reached through "end" or when no conversation starts. Input is off during the six seconds
    /// before the journey, while the light heads for 0.
    /// </summary>
    public void DoEnd()
    {
        Simulation.Reset();
        ZaveriLighting.main.lightTimeTarget = 0;
        EventManager.TriggerEvent("disable-input");
        StartCoroutine(TimeUtils.Delay(() => SceneChangeManager.TravelToScene("Hotmk"), 6));
    }

    public void ShowConversation(TextAsset xml) => StartCoroutine(RunConversation(xml));

    /// <summary>Without a conversation the visit ends.</summary>
    IEnumerator<Wait> RunConversation(TextAsset xml)
    {
        // Set by the callback below. If Play finishes without calling it, nothing was shown that
        // could raise "zaveri-scene-continue", so the visit ends instead of hanging.
        bool hasStarted = false;
        yield return StartCoroutine(Conversations.Play(xml, PlaceBesideGlass, () =>
        {
            hasStarted = true;
            // The newest conversation is the last in the list.
            var conversation = DialogManager.main.activeConversations[^1];
            if (conversation is ModernConversation modern) modern.window.Get<WindowPanel>().useGlow = false;
            conversation.SetupZaveriPrinter(typewriterBuffer);
        }));
        if (!hasStarted) DoEnd();
    }

    void PlaceBesideGlass(DialogWindowConfig window)
    {
        window.classic.arrow = false;
        window.classic.avoided.Add(glass);
        // Only a display wider than it is high gets the window at the side.
        if (Devices.Display.Width > Devices.Display.Height) window.modern.regularPlacement = DialogWindowPlacement.Side;
    }
}
