/*
 * Checks what happens on the upper floor: houses that change after a visit, plants that vary with
 * the phase, the umbrella, the lightning and the pickup. EnterUpperFloor loads the museum in act
 * two and stores its Museum component in a static field, whose jump methods then put the party
 * where a test needs it. Weather and umbrella run on stage time, so the tests step or play until a
 * state is reached and compare values between 0 and 1.
 */
using Clv;
using Tests.State;

namespace Tests.Locations;

/// <summary>The upper floor of the museum: weather, umbrellas, houses, and the pickup by Rozoze.</summary>
public class MuseumUpperTests : StoryStage
{
    /// <summary>
    /// Belongs to the scene loaded last. A test has to call EnterUpperFloor before using it, or it
    /// would be null or refer to the scene of an earlier test.
    /// </summary>
    static Museum museum;

    static void EnterUpperFloor()
    {
        Begin(GameStateManager.Act.ActTwo);
        Assert.True(Stage.Enter("Museum"));
        Stage.Step();
        museum = Stage.Find("Staging").Get<Museum>();
        GameStateManager.SetGameVar("museum-floor", "upper");
    }

    /// <summary>
    /// The search starts below the Houses node, so a node of the same name elsewhere is not picked
    /// up.
    /// </summary>
    static MuseumUpperDwelling FindHouse(string name) => Stage.Find("/Houses").Find(name).Get<MuseumUpperDwelling>();

    [Fact]
    public void VisitedHouseChangesWhenOutOfView()
    {
        EnterUpperFloor();
        museum.JumpToSailboat();
        Stage.Play(1);
        var farm = FindHouse("Farmhouse");
        var boat = FindHouse("Sailboat");
        Assert.Equal((0, 0), (farm.phaseIndex, boat.phaseIndex));
        // Passing by does not count as a visit before the player character has met Britt.
        museum.JumpToCountryHome1();
        Stage.Play(1);
        Assert.Equal((0, 0), (farm.phaseIndex, boat.phaseIndex));
        // From here on visits count, so the same jump to the boat that had no effect before now
        // prepares its change.
        GameStateManager.SetGameVar("museum-met-britt", "true");
        museum.JumpToSailboat();
        Stage.Play(1);

        // From the next house the boat is still in view.
        museum.JumpToDomeHouse();
        Stage.Play(1);
        Assert.Equal(0, boat.phaseIndex);
        museum.JumpToCountryHome1();
        Stage.Play(1);
        // Only the boat was visited and then left out of view, so it alone moves to the next
        // phase, whose name is stored in temp:sailboat.
        Assert.Equal((0, 1), (farm.phaseIndex, boat.phaseIndex));
        Assert.Equal("Puddle", GameStateManager.GetGameVar("temp:sailboat").stringValue);

        // Passing at a distance does not count as a visit.
        museum.JumpToGreenhouse();
        Stage.Play(1);
        museum.JumpToCountryHome1();
        Stage.Play(1);
        Assert.Equal(1, boat.phaseIndex);
    }

    /// <summary>
    /// There are 13 plants. The first three phases keep them all visible and change how many are
    /// wet, and the next two only hide some. An unknown name leaves all 13 visible and dry.
    /// </summary>
    [Theory]
    [InlineData("WithoutFront", 3, 13)]
    [InlineData("WithoutFrontAndMiddle", 9, 13)]
    [InlineData("TreesOnly", 12, 13)]
    [InlineData("HalfTrees", 0, 7)]
    [InlineData("NoTrees", 0, 1)]
    [InlineData("NoSuchThing", 0, 13)]
    public void PhaseDeterminesWetAndVisiblePlants(string phase, int wetCount, int visibleCount)
    {
        EnterUpperFloor();
        museum.JumpToGreenhouse();
        FindHouse("Greenhouse").SetPhase(phase);
        var plants = FindHouse("Greenhouse").Get<MuseumGreenhouse>().billboards;
        // The shared material is compared by name, which also tells how many plants have been
        // switched to the wet one.
        Assert.Equal((wetCount, visibleCount), (plants.Count(p => p.Get<Renderer>().sharedMaterial.name == "PlantWet"), plants.Count(p => p.IsActive)));
        Stage.Play(0.5f);
        // The plants face the camera and stay upright.
        foreach (var plant in plants)
        {
            // The Up axis of a plant is the one that points along the view, and the absolute value
            // accepts both directions. Its Forward axis points upwards, so a Y of 1 means that it
            // stands straight.
            Assert.InRange(MathF.Abs(Vector3.Dot(plant.Up, (Camera.Main.node.Forward with { Y = 0 }).Normalized())), 0.99f, 1.01f);
            Assert.Equal(1, plant.Forward.Y, 3);
        }
    }

    [Fact]
    public void UmbrellaClosesBelowLowCeilingAndStaysClosed()
    {
        EnterUpperFloor();
        museum.JumpToHardwareStore();
        Stage.Play(0.5f);
        var umbrella = Stage.Find("/Ravida").Get<MuseumCharacterUmbrella>();
        var button = Stage.Find("/UmbrellaButton").Get<MuseumUmbrellaAction>();
        button.InvokeOverlayAction();
        Stage.Play(0.5f);
        // Opening takes about one second, so the time is near one half after 0.5 seconds and
        // exactly 1 after 1.5.
        Assert.InRange(umbrella.umbrellaTime, 0.4f, 0.6f);
        Stage.Play(1);
        Assert.Equal((1, true), (umbrella.umbrellaTime, GameStateManager.CheckCondition("museum-umbrella-is-open")));

        // A trigger tagged Hunch stands for the low ceiling. It is placed around the character, so
        // he is under it without having to walk.
        var ceiling = new Node("Ceiling") { tag = "Hunch", Position = umbrella.node.Position };
        ceiling.Add(new BoxCollider { trigger = true, size = new Vector3(4) });
        Stage.Play(1.2f);
        Assert.Equal((0, false), (umbrella.umbrellaTime, umbrella.umbrella.IsActive));
        // Pressing the button below the ceiling must not be remembered: after the ceiling is gone
        // the umbrella stays closed, and only another press opens it.
        button.InvokeOverlayAction();
        ceiling.Destroy();
        Stage.Play(0.5f);
        Assert.Equal(0, umbrella.umbrellaTime);
        button.InvokeOverlayAction();
        Stage.Play(1.2f);
        Assert.Equal(1, umbrella.umbrellaTime);
    }

    [Fact]
    public void EachFlashPeaksEarlyAndChangesDirection()
    {
        EnterUpperFloor();
        museum.JumpToHardwareStore();
        var weather = MuseumWeather.main;
        int previousDirection = -1, flashes = 0;
        EventManager.AddEventListener("lightning", () => flashes++);
        // Each round first waits for the current flash to end, so the second loop catches the very
        // start of the next one and the count grows by exactly one.
        for (int i = 0; i < 8; i++)
        {
            while (weather.lightning) Stage.Step();
            Assert.Equal(0, weather.intensity, 2);
            while (!weather.lightning) Stage.Step();
            Assert.Equal(i + 1, flashes);
            Assert.NotEqual(previousDirection, weather.direction);
            previousDirection = weather.direction;
            float maxIntensity = 0;
            // Samples the first 0.3 seconds step by step, since the peak may fall between two
            // fixed moments.
            for (float seconds = 0; seconds < 0.3f; seconds += Clock.Delta)
            {
                maxIntensity = MathF.Max(maxIntensity, weather.intensity);
                Stage.Step();
            }
            Assert.InRange(maxIntensity, 0.85f, 1);
            // This is read after those 0.3 seconds, when the backlight must still be strong.
            Assert.InRange(weather.backlightIntensity, 0.75f, 1);
        }
    }

    [Fact]
    public void PauseOutlastsCurrentFlash()
    {
        EnterUpperFloor();
        var weather = MuseumWeather.main;
        while (!weather.lightning) Stage.Step();
        // The pause is set during a flash. If the end of the flash chose a new one, the value
        // would not still be at least 20.
        weather.timeout = 30;
        while (weather.lightning) Stage.Step();
        Assert.InRange(weather.timeout, 20, 30);
    }

    /// <summary>Raverav can reach her position, or she cannot move at all.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void PickupWaitsForCompanionUntilTimeout(bool isBlocked)
    {
        EnterUpperFloor();
        museum.JumpToRozozePickup();
        Stage.Play(1);
        var raverav = Stage.Find("/Raverav").Get<CharacterManager>();
        // Zero speeds alone would not be enough if she already stood in her place, so she is also
        // moved away from it.
        if (isBlocked) raverav.agent.speed = raverav.platform.minSpeed = raverav.platform.maxSpeed = 0;
        if (isBlocked) raverav.agent.Warp(new Vector3(0, 30, -24));
        EventManager.TriggerEvent("stop-rozoze-circling");
        // The event is sent twice, so a repeated trigger during the pickup is covered as well.
        EventManager.TriggerEvent("rozoze-pickup");
        EventManager.TriggerEvent("rozoze-pickup");
        var bird = Stage.Find("/Pickup").Get<MuseumRozozePickup>().rozoze;
        float waited = 0;
        // Measures the stage time until the bird appears, and gives up after 30 seconds so that
        // the test cannot hang.
        for (; waited < 30 && !bird.IsActive; waited += Clock.Delta) Stage.Step();
        // The bird never comes before 3.4 seconds. A companion who can walk has to be ready within
        // 12, while a blocked one may delay it up to 20.
        Assert.InRange(waited, 3.4f, isBlocked ? 20 : 12);
        Assert.Equal("RozozeCrashRecovery", GameStateManager.GetGameVar("current-scene-name").stringValue);
        Stage.Play(7);
        // The upper floor lies at a height of about 30, so more than 900 shows that the whole
        // party was taken away, including a companion who could not walk.
        foreach (string name in (string[])["/Ravida", "/Raverav", "/Hound", "/Duvo"]) Assert.True(Stage.Find(name).Position.Y > 900, name);
        Assert.False(Stage.Find("/Tossed").Find("Umbrella1").GetInChildren<Renderer>().enabled);
    }
}
