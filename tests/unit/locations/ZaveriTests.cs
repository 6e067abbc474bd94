/*
 * Plays the Zaveri scene in a simulated game and checks its timed show: titles and sub-scenes on a
 * display, close-ups, conversations, degaussing and typewriter keys. EnterWithoutIntro brings the
 * scene to rest, and a test then requests sub-scenes through ContinueWith or Simulation.Load; the
 * two tests of the opening sequence call EnterScene directly. After a trigger, a test lets Stage
 * play some seconds and reads the state, often as text from RecordStates.
 */
using Clv;
using Clv.UI.Modern;

namespace Tests.Locations;

public class ZaveriTests : PlayerStage
{
    /// <summary>
    /// Passed to EnterScene as a game variable. Without it, the scene opens with its shorter,
    /// glitched sequence.
    /// </summary>
    const string IntactMachine = "three:hotmk-talked-to-donald-after-hard-winter=true";

    static ZaveriSimulation Simulation => ZaveriSimulation.main;
    /// <summary>
    /// Looked up at every use, so that it belongs to the scene that is loaded now.
    /// </summary>
    static ZaveriDialogManager ZaveriDialog => Stage.FindFirst<ZaveriDialogManager>();
    static string ActiveSceneName => Simulation.activeScene?.name;
    static void ContinueWith(string next)
    {
        // The variable must be set before the event, which carries no argument and only tells the
        // scene to go on.
        GameStateManager.SetGameVar("three:zaveri-next-scene", next);
        EventManager.TriggerEvent("zaveri-scene-continue");
    }

    /// <summary>Enters the scene, and stops its automatic sequence.</summary>
    static void EnterWithoutIntro(string variables = IntactMachine)
    {
        EnterScene("Zaveri", variables);
        // The sequence has to stop before the reset, or it could load its next image into the
        // emptied simulation.
        ZaveriDialog.StopCoroutines();
        Simulation.Reset();
    }

    /// <summary>Returns the state at each of these seconds: the active scene or "-", "near" in the close-up, and "talk" during a conversation.</summary>
    static string RecordStates(params float[] seconds)
    {
        var states = new List<string>();
        float time = 0;
        foreach (float second in seconds)
        {
            // The seconds count from the call, and only the difference to the previous one is
            // played, so they must be in ascending order.
            Stage.Play(second - time);
            time = second;
            states.Add($"{ActiveSceneName ?? "-"}{(ZaveriStaging.main.closeup ? " near" : "")}{(DialogManager.main.dialogRunning ? " talk" : "")}");
        }
        return string.Join(", ", states);
    }

    [Fact]
    public void IntactMachineShowsTitleAndThenRoad()
    {
        EnterScene("Zaveri", IntactMachine);
        // The close-up begins between 11.5 and 12.5 seconds, the title is gone again by 25, and
        // the road title follows by 28.5.
        Assert.Equal("-, - near, title-zaveri near, - near, title-road near", RecordStates(11.5f, 12.5f, 17, 25, 28.5f));
        Assert.False(Simulation.glitched);
        Assert.True(GameStateManager.CheckCondition("three:zaveri-played-full", false));
    }

    [Fact]
    public void BrokenMachineGlitchesTextOnlyInItsOwnScene()
    {
        EnterScene("Zaveri");
        // The same order as with the intact machine, but the close-up already begins between 5.5
        // and 6.5 seconds. The camera is back in full view at 29, before the conversation.
        Assert.Equal("-, - near, title-zaveri near, - near, title-road near, road near, road, road talk", RecordStates(5.5f, 6.5f, 8.5f, 14.5f, 17, 24, 29, 31));
        Assert.True(TextEffectSettings.teletypeGlitched);
        // The glitch setting is static and would outlast the scene if leaving did not clear it.
        Assert.True(Stage.Enter("Rehearsal"));
        Stage.Play(0.1f);
        Assert.False(TextEffectSettings.teletypeGlitched);
    }

    /// <summary>Titles are shown for longer. If there is an image on the glass, the next one follows after 3.5 seconds.</summary>
    [Theory]
    [InlineData("chapter", true, null, 7, "pdp, pdp near, pdp talk")]
    [InlineData("chapter", true, "road", 7, "-, - near, pdp talk")]
    [InlineData("chapter", false, null, 7, "pdp, pdp, pdp talk")]
    [InlineData("title-chapter", true, null, 14, "pdp, pdp near, pdp talk")]
    public void SubSceneIsDrawnBeforeItsConversationStarts(string name, bool zoomCamera, string previousScene, float conversationTime, string expected)
    {
        EnterWithoutIntro();
        // With the road still on the glass, pdp is missing at 2.2 seconds but there when the
        // conversation runs at 7.2.
        if (previousScene != null) Simulation.Load(previousScene);
        // The conversation is borrowed from the first sub-scene, as only its start matters here.
        ZaveriDialog.scenes.Add(new ZaveriSubScene { name = name, simulationSceneName = "pdp", conversationXml = ZaveriDialog.scenes[0].conversationXml, zoomCamera = zoomCamera });
        ContinueWith(name);
        Assert.Equal(expected, RecordStates(1.9f, 2.2f, conversationTime + 0.2f));
    }

    [Fact]
    public void OnlyLastRequestedSceneLoads()
    {
        EnterWithoutIntro();
        Simulation.Load("road");
        Simulation.Load("forest", 2, false);
        Simulation.Load("pdp", 1, false);
        // At 1.5 seconds the last request has been fulfilled. At 3 seconds the forest, requested
        // with 2, would have replaced it if it were still pending.
        Assert.Equal("pdp, pdp", RecordStates(1.5f, 3));
    }

    [Fact]
    public void UnknownSubSceneLogsErrorAndKeepsCurrentScene()
    {
        EnterWithoutIntro();
        Simulation.Load("road");
        ContinueWith("nowhere");
        Assert.Contains("No sub scene called nowhere", Assert.Single(errors));
        errors.Clear();
        Assert.Equal("road", ActiveSceneName);
    }

    [Fact]
    public void NextConversationWaitsForRunningConversation()
    {
        EnterWithoutIntro();
        DialogManager.main.Conversation(ZaveriDialog.scenes[0].conversationXml);
        var first = DialogManager.main.activeConversations[0];
        ContinueWith("forest");
        // Much longer than a chapter needs to start its conversation, so only the running one can
        // be holding it back.
        Stage.Play(20);
        Assert.Same(first, Assert.Single(DialogManager.main.activeConversations));
        first.endingEvent = "";
        first.StartCoroutine(first.End(false));
        // The pattern demands exactly one active conversation, so the first must be gone and not
        // merely joined by the second.
        Assert.True(WaitFor(() => DialogManager.main.activeConversations is [var next] && next != first, 5));
    }

    [Fact]
    public void DegaussActionNeedsMentionAndContinuesOnlyWhenAwaited()
    {
        EnterWithoutIntro();
        var button = Stage.FindFirst<ZaveriDegaussAction>();
        ZaveriStaging.main.CloseupView();
        Assert.False(button.overlayAction.isEnabled);
        // The close-up alone does not enable the button; the mention does.
        EventManager.TriggerEvent("degausser-mentioned");
        Assert.True(button.overlayAction.isEnabled);
        button.InvokeOverlayAction();
        Stage.Play(3);
        // Nobody waited for this degaussing, so it must not bring up a sub-scene.
        Assert.Null(ActiveSceneName);

        ZaveriStaging.main.FullView();
        // Full view disables the button although the degausser has been mentioned. The waiting
        // sub-scene then enables it without a call to CloseupView here.
        Assert.False(button.overlayAction.isEnabled);
        ContinueWith("wait-for-degauss");
        Stage.Play(1.2f);
        Assert.True(button.overlayAction.isEnabled);
        button.InvokeOverlayAction();
        Assert.True(WaitFor(() => ActiveSceneName == "hotmk-alone", 6));
    }

    /// <summary>Also if the last sub-scene has no conversation.</summary>
    [Theory]
    [InlineData("end")]
    [InlineData("silence")]
    public void EndingReturnsToHotmk(string subScene)
    {
        EnterWithoutIntro();
        // Has no conversationXml, so no conversation can trigger the ending. The "end" case does
        // not request it.
        ZaveriDialog.scenes.Add(new ZaveriSubScene { name = "silence", simulationSceneName = "pdp" });
        ContinueWith(subScene);
        // Input is locked first, and the change of scene may take much longer. The scene name is
        // the message on failure.
        Assert.True(WaitFor(() => InputManager.main.locked, 9));
        Assert.True(WaitFor(() => Stage.SceneName == "Hotmk", 40), Stage.SceneName);
    }

    /// <summary>The coil needs five seconds for its full strength, and one second before it can be used at all.</summary>
    [Theory]
    [InlineData(0.5f, 0)]
    [InlineData(3, 0.6f)]
    [InlineData(8, 1)]
    public void DegaussStrengthGrowsWithRestTime(float restDuration, float expectedStrength)
    {
        EnterWithoutIntro();
        var degauss = ZaveriDegauss.main;
        // Pretends that the last degaussing was restDuration ago. Three seconds of five give 0.6,
        // eight are capped at 1, and half a second gives 0.
        degauss.timeSinceLast = Clock.Time - restDuration;
        EventManager.TriggerEvent("degauss");
        Assert.Equal(expectedStrength, degauss.degaussTime, 0.02f);
        // Comes without any rest and must not alter the running effect.
        EventManager.TriggerEvent("degauss");
        Stage.Step();
        // The tilt grows with the square of the strength: 0.6 gives 0.36 * 30 = 10.8 degrees, full
        // strength 30. The tolerance allows for the step just played.
        Assert.Equal(expectedStrength * expectedStrength * 30, degauss.tilt.LocalEuler.Z, 1.2f);
        Stage.Play(2.1f);
        // Compared exactly: the tilt has to end at rest, not just close to it.
        Assert.Equal((0, 1), (degauss.tilt.LocalEuler.Z, degauss.tilt.LocalScale.X));
    }

    [Fact]
    public void BeamSlowsWithoutInputAndSpeedsUpAfterTap()
    {
        EnterWithoutIntro();
        Simulation.Load("forest");
        float defaultSpeed = Simulation.defaultBeamSpeed;
        Stage.Play(9);
        Assert.Equal(defaultSpeed, ZaveriDisplay.main.beamSpeed, 0.01f);
        Stage.Play(40);
        // After 49 seconds without input the beam is slow, but it does not stop.
        Assert.InRange(ZaveriDisplay.main.beamSpeed, 0.19f, 0.3f);
        Tap(Screen / 2);
        Stage.Play(4);
        Assert.InRange(ZaveriDisplay.main.beamSpeed, defaultSpeed * 0.9f, defaultSpeed);
    }

    [Fact]
    public void SmallScreenEnlargesFullViewButNotCloseup()
    {
        // Set before entering, so that the scene starts with the compact layout.
        ModernSettings.preferredLayout = Layout.Compact;
        EnterWithoutIntro();
        Stage.Step();
        ZaveriStaging.main.FullView();
        Assert.Equal(0.82f, Viewbox.main.scale, 0.001f);
        ZaveriStaging.main.CloseupView();
        Assert.Equal(1, Viewbox.main.scale);
        ModernSettings.preferredLayout = Layout.Auto;
    }

    /// <summary>K is a key, R a return, and a dot a quarter of a second without either.</summary>
    [Theory]
    [InlineData("ab\ncd", "K K R . . K K")]
    [InlineData("a\n\nb", "K R . . R . . K")]
    public void TypewriterPausesAfterKeysAndReturns(string printed, string expectedEvents)
    {
        EnterWithoutIntro();
        var buffer = Stage.FindFirst<ZaveriTypewriterBuffer>();
        string last = ".";
        EventManager.AddEventListener("typewriter-on-key", () => last = "K");
        EventManager.AddEventListener("typewriter-on-return", () => last = "R");
        // Printed before ClosingTags contains the tty tag, so it makes no key: the first case
        // expects two K before its R, not three.
        buffer.OnLetterPrinted('x');
        buffer.ClosingTags = ["</b>", "</tty>"];
        foreach (char letter in printed) buffer.OnLetterPrinted(letter);
        // Shifts the samples away from the quarter-second beat of the keys, so that none falls on
        // the moment of an event.
        Stage.Play(0.1f);
        var all = new List<string>();
        for (int i = 0; i < expectedEvents.Split(' ').Length; i++)
        {
            all.Add(last);
            // Cleared after each sample; a quarter without an event therefore stays a dot. A
            // return is followed by two of them.
            last = ".";
            Stage.Play(0.25f);
        }
        Assert.Equal(expectedEvents, string.Join(' ', all));
    }

    [Fact]
    public void EndingConversationMidLineReturnsCarriage()
    {
        EnterWithoutIntro();
        var buffer = Stage.FindFirst<ZaveriTypewriterBuffer>();
        for (int i = 0; i < 9; i++) buffer.OnPlayKey();
        // Plays some of the nine keys, so the line is begun while others still wait. The event
        // replaces those with a single return.
        Stage.Play(0.6f);
        EventManager.TriggerEvent("end-conversation");
        Assert.Equal([ZaveriTypewriterBuffer.Return], buffer.keysToPlay);
        Stage.Play(1);
        buffer.OnPlayKey();
        EventManager.TriggerEvent("end-conversation");
        // The carriage is back and this key has not been played yet, so it stays queued and no
        // return is added.
        Assert.Equal([ZaveriTypewriterBuffer.Strike], buffer.keysToPlay);
    }
}
