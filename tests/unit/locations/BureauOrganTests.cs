using Clv;

namespace Tests.Locations;

/// <summary>The balcony on floor 4, the organ, and the hermit crabs.</summary>
public class BureauOrganTests : PlayerStage
{
    readonly Dictionary<string, float> heard = [];
    int chords;

    static CharacterManager Ravida => Marker.main.manager;
    static Actor Look => Stage.Find("/ActorOrgan").Get<Actor>();
    static Actor Back => Stage.Find("/ActorBack").Get<Actor>();
    static float Dark => MathF.Round(BureauLighting.main.blend, 3);

    public BureauOrganTests()
    {
        Begin();
        foreach (string name in (string[])["saw-zari-intro", "intercepted-by-rick", "elevator-active", "musician"]) GameStateManager.SetGameVar("two:bureau-" + name, true);
        GlobalPersistentState.saveGame.Commit();
        Assert.True(Stage.Enter("Bureau"));
        foreach (var wanderer in Stage.All<BureauWanderer>()) wanderer.Destroy();
        Stage.Step();
        Put(Ravida, 16.2f);
        Stage.Play(1);
        foreach (string name in (string[])["viewing-organ", "start-pipe-organ", "stop-pipe-organ"]) EventManager.AddEventListener(name, () => heard[name] = (float)Clock.Time);
        EventManager.AddEventListener("organ-chord-change", () => chords++);
    }

    /// <summary>Plays long waits in long steps.</summary>
    static void Pass(float seconds)
    {
        for (float waited = 0; waited < seconds; waited += 0.05f) Stage.Step(0.05f);
    }

    static void Put(CharacterManager who, float x)
    {
        var place = new Node("Place") { Position = new Vector3(x, 20, 3) };
        who.agent.Warp(place.Position);
        who.SnapTo(place);
    }

    [Fact]
    public void TheHouseGoesDarkForOnePieceAndIsLitAgain()
    {
        Assert.False(Stage.Find("/Crabs").Find("Running").Active);
        EventManager.TriggerEvent("observe-organ");
        Assert.True(WaitFor(() => heard.ContainsKey("start-pipe-organ"), 26));
        Assert.InRange(heard["start-pipe-organ"] - heard["viewing-organ"], 18.9f, 19.3f);
        Assert.Equal((1, true, true), (Dark, InputManager.main.locked, Stage.Find("/Crabs").Find("Running").Active));
        Stage.Play(5.2f);
        Assert.False(InputManager.main.locked || Actor.suppressAll);
        Pass(180);
        Assert.InRange(chords, 40, 50);
        Assert.Equal(1, BureauMusician.main.activityBlend);
        Pass(70);
        Assert.True(WaitFor(() => heard.ContainsKey("stop-pipe-organ"), 3));
        Assert.InRange(heard["stop-pipe-organ"] - heard["start-pipe-organ"], 256.9f, 257.3f);
        Pass(9.5f);
        Assert.Equal((0, 0), (Dark, BureauMusician.main.activityBlend));
        // The second time the player only looks at the organ.
        EventManager.TriggerEvent("return-to-balcony");
        Stage.Play(6.5f);
        Assert.True(Marker.main.unlocked && !Look.suppress);
        EventManager.TriggerEvent("observe-organ");
        Stage.Play(10);
        Assert.Equal((0, false, false), (Dark, Actor.suppressAll, Back.suppress));
    }

    [Fact]
    public void WhoeverElseLeavesTheBalconyTheWayBackStaysOpen()
    {
        var raverav = Stage.Find("/Raverav").Get<CharacterManager>();
        raverav.ClearFollow();
        Put(raverav, 15.6f);
        Stage.Play(0.5f);
        EventManager.TriggerEvent("observe-organ");
        Stage.Play(6.5f);
        Put(raverav, 8);
        Stage.Play(0.5f);
        Assert.False(Back.suppress);
        Put(Ravida, 8);
        Stage.Play(0.5f);
        Assert.True(Back.suppress && Look.suppress);
    }

    [Fact]
    public void CrabsKeepToTheirFloorAndGetAboutOnIt()
    {
        EventManager.TriggerEvent("start-pipe-organ");
        var crabs = Stage.All<BureauCrab>();
        Assert.Equal(5, crabs.Count);
        var travelled = new float[crabs.Count];
        for (int second = 0; second < 60; second++)
        {
            var before = crabs.ConvertAll(c => c.node.Position);
            Pass(1);
            for (int i = 0; i < crabs.Count; i++)
            {
                var (crab, place) = (crabs[i], crabs[i].node.Position);
                Assert.True(place.X >= crab.xRange.Y && place.X <= crab.xRange.X && place.Z >= crab.zRange.X && place.Z <= crab.zRange.Y && place.Y == before[i].Y, $"{crab.name} is at {place}");
                travelled[i] += Vector3.Distance(before[i], place);
            }
        }
        Assert.All(travelled, way => Assert.True(way > 2));
    }
}

public class BureauActThreeTests : PlayerStage
{
    [Fact]
    public void TheActIsNotOverWhileTheGameIsPaused()
    {
        Begin(GameStateManager.Act.ActThree);
        GameStateManager.SetGameVar("three:bureau-returned-to-distillery", true);
        GlobalPersistentState.saveGame.Commit();
        Assert.True(Stage.Enter("BureauActThree"));
        Assert.True(WaitFor(() => DialogManager.main.dialogRunning, 3));
        EventManager.TriggerEvent("tugboat-appears");
        Stage.Play(34);
        Clv.UI.Layer.Increment(Clv.UI.Layer.MainMenu);
        Stage.Play(5);
        Assert.False(GameStateManager.CheckCondition("act-three-finished"));
        Clv.UI.Layer.Decrement(Clv.UI.Layer.MainMenu);
        Stage.Play(0.2f);
        Assert.True(GameStateManager.CheckCondition("act-three-finished"));
        Assert.True(WaitFor(() => Stage.SceneName == "EndSceneAct3", 14));
    }

    [Fact]
    public void WhoDrivesOnBeforeTheEndLeavesInTheDark()
    {
        EnterScene("BureauActThree", act: GameStateManager.Act.ActThree);
        Stage.Play(3);
        SceneChangeManager.TravelToScene("Distillery");
        Stage.Play(0.2f);
        Assert.Equal(("BureauActThree", 1), (Stage.SceneName, Camera.Main.Get<CameraFader>().alpha));
    }
}
