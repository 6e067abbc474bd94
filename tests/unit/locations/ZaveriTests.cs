using Clv;
using Clv.UI.Modern;

namespace Tests.Locations;

public class ZaveriTests : PlayerStage
{
    const string Whole = "three:hotmk-talked-to-donald-after-hard-winter=true";

    static ZaveriSimulation Simulation => ZaveriSimulation.main;
    static ZaveriDialogManager Program => Stage.First<ZaveriDialogManager>();
    static string Shown => Simulation.activeScene?.name;
    static void GoOn(string next)
    {
        GameStateManager.SetGameVar("three:zaveri-next-scene", next);
        EventManager.TriggerEvent("zaveri-scene-continue");
    }

    /// <summary>Enters the scene, and stops its automatic sequence.</summary>
    static void ComeInPeace(string story = Whole)
    {
        EnterScene("Zaveri", story);
        Program.StopCoroutines();
        Simulation.Reset();
    }

    /// <summary>The state at each of these seconds: the active scene or "-", "near" in the close-up, and "talk" during a conversation.</summary>
    static string Watch(params float[] seconds)
    {
        var seen = new List<string>();
        float now = 0;
        foreach (float second in seconds)
        {
            Stage.Play(second - now);
            now = second;
            seen.Add($"{Shown ?? "-"}{(ZaveriStaging.main.closeup ? " near" : "")}{(DialogManager.main.dialogRunning ? " talk" : "")}");
        }
        return string.Join(", ", seen);
    }

    [Fact]
    public void TheWholeMachineBeginsWithItsNameAndThenWithTheRoad()
    {
        EnterScene("Zaveri", Whole);
        Assert.Equal("-, - near, title-zaveri near, - near, title-road near", Watch(11.5f, 12.5f, 17, 25, 28.5f));
        Assert.False(Simulation.glitched);
        Assert.True(GameStateManager.CheckCondition("three:zaveri-played-full", false));
    }

    [Fact]
    public void TheBrokenMachineTalksAboutItsRoadAndItsLettersTrembleOnlyThere()
    {
        EnterScene("Zaveri");
        Assert.Equal("-, - near, title-zaveri near, - near, title-road near, road near, road, road talk", Watch(5.5f, 6.5f, 8.5f, 14.5f, 17, 24, 29, 31));
        Assert.True(TextEffectSettings.teletypeGlitched);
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
    public void AChapterIsDrawnAndThenToldAbout(string name, bool zooms, string before, float told, string seen)
    {
        ComeInPeace();
        if (before != null) Simulation.Load(before);
        Program.scenes.Add(new ZaveriSubScene { name = name, simulationSceneName = "pdp", conversationXml = Program.scenes[0].conversationXml, zoomCamera = zooms });
        GoOn(name);
        Assert.Equal(seen, Watch(1.9f, 2.2f, told + 0.2f));
    }

    [Fact]
    public void OnlyTheLastDrawingThatWasAskedForComes()
    {
        ComeInPeace();
        Simulation.Load("road");
        Simulation.Load("forest", 2, false);
        Simulation.Load("pdp", 1, false);
        Assert.Equal("pdp, pdp", Watch(1.5f, 3));
    }

    [Fact]
    public void AChapterThatDoesNotExistIsToldAndNothingElseChanges()
    {
        ComeInPeace();
        Simulation.Load("road");
        GoOn("nowhere");
        Assert.Contains("No sub scene called nowhere", Assert.Single(errors));
        errors.Clear();
        Assert.Equal("road", Shown);
    }

    [Fact]
    public void ATalkBeginsWhenTheOtherIsOver()
    {
        ComeInPeace();
        DialogManager.main.Conversation(Program.scenes[0].conversationXml);
        var first = DialogManager.main.activeConversations[0];
        GoOn("forest");
        Stage.Play(20);
        Assert.Same(first, Assert.Single(DialogManager.main.activeConversations));
        first.endingEvent = "";
        first.StartCoroutine(first.End(false));
        Assert.True(WaitFor(() => DialogManager.main.activeConversations is [var next] && next != first, 5));
    }

    [Fact]
    public void TheButtonIsThereForWhoWasToldOfItAndLeadsOnOnlyWhenItIsWaitedFor()
    {
        ComeInPeace();
        var button = Stage.First<ZaveriDegaussAction>();
        ZaveriStaging.main.CloseupView();
        Assert.False(button.overlayAction.isEnabled);
        EventManager.TriggerEvent("degausser-mentioned");
        Assert.True(button.overlayAction.isEnabled);
        button.InvokeOverlayAction();
        Stage.Play(3);
        Assert.Null(Shown);

        ZaveriStaging.main.FullView();
        Assert.False(button.overlayAction.isEnabled);
        GoOn("wait-for-degauss");
        Stage.Play(1.2f);
        Assert.True(button.overlayAction.isEnabled);
        button.InvokeOverlayAction();
        Assert.True(WaitFor(() => Shown == "hotmk-alone", 6));
    }

    /// <summary>Also if the last sub-scene has no conversation.</summary>
    [Theory]
    [InlineData("end")]
    [InlineData("silence")]
    public void AtTheEndOneIsBackInTheHall(string last)
    {
        ComeInPeace();
        Program.scenes.Add(new ZaveriSubScene { name = "silence", simulationSceneName = "pdp" });
        GoOn(last);
        Assert.True(WaitFor(() => InputManager.main.locked, 9));
        Assert.True(WaitFor(() => Stage.SceneName == "Hotmk", 40), Stage.SceneName);
    }

    /// <summary>The coil needs five seconds for its full strength, and one second before it can be used at all.</summary>
    [Theory]
    [InlineData(0.5f, 0)]
    [InlineData(3, 0.6f)]
    [InlineData(8, 1)]
    public void TheCoilSwingsThePictureAsFarAsItHasRested(float rest, float strength)
    {
        ComeInPeace();
        var coil = ZaveriDegauss.main;
        coil.timeSinceLast = Clock.Time - rest;
        EventManager.TriggerEvent("degauss");
        Assert.Equal(strength, coil.degaussTime, 0.02f);
        EventManager.TriggerEvent("degauss");
        Stage.Step();
        Assert.Equal(strength * strength * 30, coil.tilt.LocalEuler.Z, 1.2f);
        Stage.Play(2.1f);
        Assert.Equal((0, 1), (coil.tilt.LocalEuler.Z, coil.tilt.LocalScale.X));
    }

    [Fact]
    public void TheBeamGrowsSlowWhenNobodyAnswersAndWakesAtATouch()
    {
        ComeInPeace();
        Simulation.Load("forest");
        float usual = Simulation.defaultBeamSpeed;
        Stage.Play(9);
        Assert.Equal(usual, ZaveriDisplay.main.beamSpeed, 0.01f);
        Stage.Play(40);
        Assert.InRange(ZaveriDisplay.main.beamSpeed, 0.19f, 0.3f);
        Tap(Screen / 2);
        Stage.Play(4);
        Assert.InRange(ZaveriDisplay.main.beamSpeed, usual * 0.9f, usual);
    }

    [Fact]
    public void OnASmallScreenTheMachineComesNearerButNotItsGlass()
    {
        ModernSettings.preferredLayout = Layout.Compact;
        ComeInPeace();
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
    public void TheTypewriterTakesItsTime(string printed, string heard)
    {
        ComeInPeace();
        var buffer = Stage.First<ZaveriTypewriterBuffer>();
        string last = ".";
        EventManager.AddEventListener("typewriter-on-key", () => last = "K");
        EventManager.AddEventListener("typewriter-on-return", () => last = "R");
        buffer.KeyPeek('x');
        buffer.opened = ["</b>", "</tty>"];
        foreach (char letter in printed) buffer.KeyPeek(letter);
        Stage.Play(0.1f);
        var all = new List<string>();
        for (int i = 0; i < heard.Split(' ').Length; i++)
        {
            all.Add(last);
            last = ".";
            Stage.Play(0.25f);
        }
        Assert.Equal(heard, string.Join(' ', all));
    }

    [Fact]
    public void WhoLeavesInTheMiddleOfALineReturnsTheCarriage()
    {
        ComeInPeace();
        var buffer = Stage.First<ZaveriTypewriterBuffer>();
        for (int i = 0; i < 9; i++) buffer.OnPlayKey();
        Stage.Play(0.6f);
        EventManager.TriggerEvent("end-conversation");
        Assert.Equal([ZaveriTypewriterBuffer.Return], buffer.keysToPlay);
        Stage.Play(1);
        buffer.OnPlayKey();
        EventManager.TriggerEvent("end-conversation");
        Assert.Equal([ZaveriTypewriterBuffer.Strike], buffer.keysToPlay);
    }
}
