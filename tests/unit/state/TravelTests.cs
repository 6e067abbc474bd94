/*
 * Checks travel between scenes, the start and end of an act, and resuming from a save slot. The
 * constructor replaces Stage.SceneSource with small scenes that hold only managers, and enters
 * GasStation. Tests then request travel and let time pass with Stage.Play, since scenes change
 * over the following frames. Where a title scene comes in between, TitleCard passes straight on to
 * the scene named in GlobalPersistentState.
 */
using Clv;
using static Clv.GameStateManager;

namespace Tests.State;

public class TravelTests : StoryStage
{
    /// <summary>
    /// Only these names can be built. For any other name the scene source returns null, which makes
    /// the scene unavailable.
    /// </summary>
    readonly HashSet<string> scenes = ["GasStation", "Overworld", "VorozedFarm", "Revidod", "EndSceneAct1", "TitleScene", "Dusk"];

    /// <summary>Skips the title card, and loads the scene that follows.</summary>
    class TitleCard : Behaviour
    {
        protected override void Start() => SceneChangeManager.PausableLoadScene(GlobalPersistentState.sceneNameToLoad);
    }

    public TravelTests()
    {
        Stage.SceneSource = name => !scenes.Contains(name) ? null : () =>
        {
            var managers = new Node("_Managers");
            // Revidod, the act selection, belongs to no act, while the other scenes run in act
            // one.
            managers.Add(new GameStateManager { currentAct = name == "Revidod" ? Act.None : Act.ActOne, conditionExpansionsXmlFile = Resources.Find<TextAsset>("ConditionExpansions") });
            managers.Add<EventManager>();
            managers.Add<LocManager>();
            managers.Add<SceneChangeManager>();
            if (name == "TitleScene") managers.Add<TitleCard>();
        };
        Stage.Enter("GasStation");
        Stage.Step();
    }

    public override void Dispose()
    {
        // SceneSource is static, so it must be put back for tests that use the real scene files.
        Stage.SceneSource = SceneFiles.GetBuilder;
        base.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>
    /// Joins the loaded scene with the stored progress, so that one comparison catches a scene that
    /// changed without its variables, or the reverse.
    /// </summary>
    static string DescribeProgress() => $"{Stage.SceneName} {GetGameVar("one:scene-number")} {GetGameVar("one:current-scene-name")}";

    /// <summary>
    /// The starting point is "GasStation 1 GasStation". Plain travel raises the number to 2 and
    /// stores the new name, noincrement stores only the name, and idempotent leaves both as they
    /// were.
    /// </summary>
    [Theory]
    [InlineData(false, false, "VorozedFarm 2 VorozedFarm")]
    [InlineData(true, false, "VorozedFarm 1 GasStation")]
    [InlineData(false, true, "VorozedFarm 1 VorozedFarm")]
    public void TravelCountsAndStoresSceneUnlessDisabled(bool idempotent, bool noincrement, string expectedProgress)
    {
        SceneChangeManager.TravelToScene("VorozedFarm", idempotent, noincrement: noincrement);
        Assert.True(GlobalPersistentState.showTitles);
        Stage.Play(0.2f);
        Assert.Equal(expectedProgress, DescribeProgress());
    }

    [Theory]
    [InlineData("Atlantis")]
    [InlineData("DavivurMine")]
    // Exists, but is no scene of the story.
    [InlineData("Dusk")]
    public void TravelToUnavailableSceneOnlyLogsWarning(string scene)
    {
        var logged = new List<string>();
        void RecordLine(LogKind kind, string text) => logged.Add(text);
        Log.Written += RecordLine;
        SceneChangeManager.TravelToScene(scene);
        // Unsubscribes before asserting, so that a failed assertion cannot leave the handler
        // attached to the static event.
        Log.Written -= RecordLine;
        Assert.Contains($"Cannot travel to \"{scene}\"", Assert.Single(logged));
        Stage.Play(0.1f);
        Assert.Equal("GasStation 1 GasStation", DescribeProgress());
        // A refused journey must not leave the menu blocked.
        Assert.True(GameStateManager.main.isMenuAvailable);
    }

    [Fact]
    public void TravelWaitsUntilFailedSaveIsRepeated()
    {
        // This control character makes the save fail, and travel must not go on without a save.
        SetGameVar("dog-name", "\u0001");
        SceneChangeManager.LoadOverworld();
        Stage.Play(0.1f);
        Assert.Equal("GasStation", Stage.SceneName);
        // The value has to be repaired before the popup is confirmed, because confirming repeats
        // the save and then continues the journey.
        SetGameVar("dog-name", "Sunday");
        var question = Stage.FindAll<Clv.UI.Modern.MenuWindow>().Find(window => window.layer == Clv.UI.Layer.Popups);
        question.form.onConfirm();
        Stage.Play(1);
        Assert.Equal("Overworld 1 Overworld", DescribeProgress());
    }

    [Fact]
    public void ActStartsResetAndEndsInActSelection()
    {
        // Set beforehand to show that StartAct resets the variables of the act.
        SetGameVar("lamp-given", true);
        SceneChangeManager.StartAct("one");
        Stage.Play(0.2f);
        Assert.Equal("true false", $"{GetGameVar("act-one-started")} {GetGameVar("lamp-given")}");
        SceneChangeManager.LoadEndScreen();
        // The end scene follows about 12 seconds after the request: not yet after 11.9, but loaded
        // after 12.2.
        Stage.Play(11.9f);
        Assert.Equal("GasStation", Stage.SceneName);
        Stage.Play(0.3f);
        Assert.Equal("EndSceneAct1", Stage.SceneName);
        SceneChangeManager.FinishAct();
        Stage.Play(0.1f);
        // Finishing the act marks it as finished, moves the compass to the next section and opens
        // the act selection.
        Assert.Equal("Revidod true gallery-hours", $"{Stage.SceneName} {GetGameVar("one:act-one-finished")} {GetGameVar("none:compass-section")}");
    }

    /// <summary>
    /// The scene is resumed only if it can be loaded, its act is unfinished and the compass points
    /// to that act. Each later row breaks one of these conditions and ends in Revidod.
    /// </summary>
    [Theory]
    [InlineData("VorozedFarm", "false", "one", "VorozedFarm")]
    [InlineData("VorozedFarm", "true", "one", "Revidod")]
    [InlineData("VorozedFarm", "false", "eleven", "Revidod")]
    [InlineData("DavivurMine", "false", "one", "Revidod")]
    [InlineData("Atlantis", "false", "one", "Revidod")]
    public void SlotResumesSceneOrOpensActSelection(string scene, string finished, string act, string expectedScene)
    {
        ApplyVariableChange($"act-one-started=true,act-one-finished={finished},current-scene-name={scene},none:compass-section={act}");
        // The slot is resumed from its save, so the variables have to be committed first.
        GlobalPersistentState.saveGame.Commit();
        SaveGame.slot_0.LoadLastPlayLocation();
        Stage.Play(0.2f);
        Assert.Equal(expectedScene, Stage.SceneName);
    }
}
