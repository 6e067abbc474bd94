/*
 * Plays the scenes Bureau and BureauActThree in simulated time and checks how events, lighting,
 * input locks and characters follow each other. In the first class, the constructor sets story
 * variables, commits the save, enters the scene and only then registers the listeners that fill
 * eventTimes and chordChanges. The tests start a sequence by triggering an event by name, let time
 * pass and compare the state. As xUnit creates a new instance for each test, these two fields
 * start empty each time.
 */
using Clv;

namespace Tests.Locations;

/// <summary>The balcony on floor 4, the organ, and the hermit crabs.</summary>
public class BureauOrganTests : PlayerStage
{
    /// <summary>
    /// Holds the latest time of each recorded event. Reading an event that has not fired throws, so
    /// wait for its key first.
    /// </summary>
    readonly Dictionary<string, float> eventTimes = [];
    int chordChanges;

    static CharacterManager Ravida => Marker.main.manager;
    static Actor ObserveActor => Stage.Find("/ActorOrgan").Get<Actor>();
    static Actor ReturnActor => Stage.Find("/ActorBack").Get<Actor>();
    /// <summary>
    /// Rounded to three decimals, so that a blend of 0.9996 equals 1 in the exact comparisons.
    /// </summary>
    static float Darkness => MathF.Round(BureauLighting.main.blend, 3);

    public BureauOrganTests()
    {
        Begin();
        foreach (string name in (string[])["saw-zari-intro", "intercepted-by-rick", "elevator-active", "musician"]) GameStateManager.SetGameVar("two:bureau-" + name, true);
        GlobalPersistentState.saveGame.Commit();
        Assert.True(Stage.Enter("Bureau"));
        foreach (var wanderer in Stage.FindAll<BureauWanderer>()) wanderer.Destroy();
        Stage.Step();
        PlaceCharacter(Ravida, 16.2f);
        Stage.Play(1);
        foreach (string name in (string[])["viewing-organ", "start-pipe-organ", "stop-pipe-organ"]) EventManager.AddEventListener(name, () => eventTimes[name] = (float)Clock.Time);
        EventManager.AddEventListener("organ-chord-change", () => chordChanges++);
    }

    /// <summary>Plays in long steps, which takes less time for long waits.</summary>
    static void PlayInLongSteps(float seconds)
    {
        // Twenty steps make a second, so 180 seconds take about 3600 steps. The sum of floats is
        // not exact, which can add a step.
        for (float waited = 0; waited < seconds; waited += 0.05f) Stage.Step(0.05f);
    }

    static void PlaceCharacter(CharacterManager character, float x)
    {
        var destination = new Node("Place") { Position = new Vector3(x, 20, 3) };
        character.agent.Warp(destination.Position);
        character.SnapTo(destination);
    }

    [Fact]
    public void OrganPieceIsPlayedOnlyOnceAndInDarkness()
    {
        Assert.False(Stage.Find("/Crabs").Find("Running").IsActive);
        EventManager.TriggerEvent("observe-organ");
        Assert.True(WaitFor(() => eventTimes.ContainsKey("start-pipe-organ"), 26));
        Assert.InRange(eventTimes["start-pipe-organ"] - eventTimes["viewing-organ"], 18.9f, 19.3f);
        Assert.Equal((1, true, true), (Darkness, InputManager.main.locked, Stage.Find("/Crabs").Find("Running").IsActive));
        Stage.Play(5.2f);
        Assert.False(InputManager.main.locked || Actor.suppressAll);
        PlayInLongSteps(180);
        // By now 185.2 seconds have passed since the organ started, so 40 to 50 changes mean a new
        // chord about every 3.7 to 4.6 seconds.
        Assert.InRange(chordChanges, 40, 50);
        Assert.Equal(1, BureauMusician.main.activityBlend);
        PlayInLongSteps(70);
        // After 255.2 of about 257 seconds, only the end of the piece is left to wait for.
        Assert.True(WaitFor(() => eventTimes.ContainsKey("stop-pipe-organ"), 3));
        Assert.InRange(eventTimes["stop-pipe-organ"] - eventTimes["start-pipe-organ"], 256.9f, 257.3f);
        PlayInLongSteps(9.5f);
        Assert.Equal((0, 0), (Darkness, BureauMusician.main.activityBlend));
        // The second time, the organ does not play.
        EventManager.TriggerEvent("return-to-balcony");
        Stage.Play(6.5f);
        Assert.True(Marker.main.unlocked && !ObserveActor.suppress);
        EventManager.TriggerEvent("observe-organ");
        Stage.Play(10);
        Assert.Equal((0, false, false), (Darkness, Actor.suppressAll, ReturnActor.suppress));
    }

    [Fact]
    public void ReturnActionStaysAvailableWhenCompanionLeavesBalcony()
    {
        var raverav = Stage.Find("/Raverav").Get<CharacterManager>();
        // Otherwise Raverav could follow Ravida instead of staying where the test puts the
        // character.
        raverav.ClearFollow();
        PlaceCharacter(raverav, 15.6f);
        Stage.Play(0.5f);
        EventManager.TriggerEvent("observe-organ");
        Stage.Play(6.5f);
        PlaceCharacter(raverav, 8);
        Stage.Play(0.5f);
        Assert.False(ReturnActor.suppress);
        PlaceCharacter(Ravida, 8);
        Stage.Play(0.5f);
        Assert.True(ReturnActor.suppress && ObserveActor.suppress);
    }

    [Fact]
    public void CrabsMoveWithinTheirArea()
    {
        EventManager.TriggerEvent("start-pipe-organ");
        var crabs = Stage.FindAll<BureauCrab>();
        Assert.Equal(5, crabs.Count);
        var travelled = new float[crabs.Count];
        for (int second = 0; second < 60; second++)
        {
            var previousPositions = crabs.ConvertAll(c => c.node.Position);
            PlayInLongSteps(1);
            for (int i = 0; i < crabs.Count; i++)
            {
                var (crab, position) = (crabs[i], crabs[i].node.Position);
                // The two ranges are stored in opposite order: xRange has its upper limit in X and
                // its lower limit in Y, zRange the other way round. The height must not change at
                // all.
                Assert.True(position.X >= crab.xRange.Y && position.X <= crab.xRange.X && position.Z >= crab.zRange.X && position.Z <= crab.zRange.Y && position.Y == previousPositions[i].Y, $"{crab.name} is at {position}");
                // Adds the straight distance between positions one second apart, so a detour
                // within that second does not count.
                travelled[i] += Vector3.Distance(previousPositions[i], position);
            }
        }
        Assert.All(travelled, distance => Assert.True(distance > 2));
    }
}

public class BureauActThreeTests : PlayerStage
{
    [Fact]
    public void ActDoesNotEndDuringPause()
    {
        Begin(GameStateManager.Act.ActThree);
        GameStateManager.SetGameVar("three:bureau-returned-to-distillery", true);
        GlobalPersistentState.saveGame.Commit();
        Assert.True(Stage.Enter("BureauActThree"));
        Assert.True(WaitFor(() => DialogManager.main.dialogRunning, 3));
        EventManager.TriggerEvent("tugboat-appears");
        // Stops shortly before the act ends. The end falls due while the menu is open, which shows
        // in the condition turning true within 0.2 seconds of closing it.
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
    public void TravellingBeforeEndingBlacksOutScreenAtOnce()
    {
        EnterScene("BureauActThree", act: GameStateManager.Act.ActThree);
        Stage.Play(3);
        SceneChangeManager.TravelToScene("Distillery");
        Stage.Play(0.2f);
        // The old scene is still loaded, but the fader already covers it completely.
        Assert.Equal(("BureauActThree", 1), (Stage.SceneName, Camera.Main.Get<CameraFader>().alpha));
    }
}
