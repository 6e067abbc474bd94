/*
 * Checks the floating gas station: shop music and doorbell, the motorboat's visits and engine
 * sound, the wandering point of interest, and the change of player character. Tests either start
 * after the arrival, through Arrive, or enter earlier in the story and interrupt the running
 * script. Characters are moved with SnapTo and the motorboat with its own methods or events, then
 * the game plays on for a moment so that triggers and fades can react. The point-of-interest test
 * builds its own nodes instead of loading the station.
 */
using Clv;

namespace Tests.Locations;

public class FloatingGasStationTests : PlayerStage
{
    /// <summary>
    /// Extra variables are appended directly, so they must begin with "+".
    /// </summary>
    static void Arrive(string variables = "") => EnterScene("FloatingGasStation", "four:gas-station-arrived=true" + variables);

    static CharacterManager FindCharacter(string name) => Stage.Find(name).Get<CharacterManager>();
    static Node FindPosition(string name) => TransformUtils.Glob(Stage.Find("Station"), "/Station/*/Places/" + name);
    static float Music => AudioEventManager.main.GetClip("gas-station-music").targetVolume;
    static bool IsMet(string condition) => GameStateManager.CheckCondition(condition, false);

    /// <summary>
    /// Removes the clip after looking at it, since a bell that is still sounding would otherwise be
    /// counted again at the next check. It returns a number so that it fits into the compared
    /// tuples.
    /// </summary>
    static int ConsumeBellRing()
    {
        bool isRinging = AudioEventManager.main.ClipIsPlaying("store-bell");
        AudioEventManager.main.RemoveClip("store-bell");
        return isRinging ? 1 : 0;
    }

    /// <summary>The music depends on where the player character is. The bell also rings for the captains of the two boats.</summary>
    [Fact]
    public void ShopMusicFollowsPlayerCharacter()
    {
        Arrive();
        Stage.Play(1);
        float outside = Music;
        FindCharacter("Derado").SnapTo(FindPosition("Torben stands"));
        Stage.Play(0.5f);
        Assert.True(IsMet("temp:derado-inside+!temp:vodizuv-inside"));
        // Derado isn't the player character here, so his being inside changes neither the music
        // nor the bell.
        Assert.Equal((outside, 0), (Music, ConsumeBellRing()));

        FindCharacter("Vodizuv").SnapTo(FindPosition("At the counter"));
        Stage.Play(0.5f);
        Assert.True(IsMet("temp:vodizuv-inside"));
        Assert.Equal((1, 1), (Music, ConsumeBellRing()));

        FindCharacter("Vodizuv").SnapTo(FindPosition("Vodizuv by the pumps"));
        Stage.Play(0.5f);
        Assert.True(IsMet("!temp:vodizuv-inside+temp:derado-inside"));
        // Once Vodizuv is outside again, the music falls to 0.2 although Derado is still in the
        // shop. The bell rings on the way out as well.
        Assert.Equal((0.2f, 1), (Music, ConsumeBellRing()));

        FindCharacter("Gerda").SnapTo(FindPosition("Gerda stands"));
        Stage.Play(0.5f);
        Assert.Equal((0.2f, 1), (Music, ConsumeBellRing()));
    }

    [Fact]
    public void MotorboatRaisesDockEventOncePerVisit()
    {
        EnterScene("FloatingGasStation", "four:gas-station-string=true");
        BlockingManager.main.Interrupt();
        int dockingCount = 0;
        EventManager.AddEventListener("motorboat-docked", () => dockingCount++);
        var boat = Stage.Find("Motorboat").Get<FloatingGasStationBoatPass>();
        var hiddenPosition = boat.rootTransform.Position;
        // Until Enter is called the boat must stay where it is hidden and raise nothing.
        Stage.Play(2);
        Assert.Equal((hiddenPosition, 0), (boat.rootTransform.Position, dockingCount));
        for (int visit = 1; visit <= 2; visit++)
        {
            boat.Enter();
            // Docking falls between 14 and 17 seconds after Enter. The first check rules out an
            // event that comes too early, the second one that is missing.
            Stage.Play(14);
            Assert.Equal(visit - 1, dockingCount);
            Stage.Play(3);
            Assert.Equal(visit, dockingCount);
            Assert.True(Vector3.Distance(boat.rootTransform.Position, hiddenPosition) > 15);
            boat.Exit();
            // Leaving must not raise the event. The second round shows that the boat can come back
            // and dock again.
            Stage.Play(16);
            Assert.Equal(visit, dockingCount);
        }
    }

    [Theory]
    [InlineData(1, 0, 3)]
    [InlineData(0, 0, 3)]
    public void PointOfInterestIgnoresTargetsWithoutWeight(float first, float second, float third)
    {
        var positions = new[] { new Node("A"), new Node("B") { Position = new Vector3(9, 0, 0) }, new Node("C") { Position = new Vector3(0, 9, 0) } };
        float[] weights = [first, second, third];
        // The high moveSpeed lets the node reach its target within one step, which is why its
        // position can be compared exactly with that of the selected target.
        var poi = (FloatingGasStationDynamicPoi)new Node("Poi").Add(new FloatingGasStationDynamicPoi
        {
            targets = [.. positions.Zip(weights, (position, weight) => new PoiTarget { transform = position, weight = weight })],
            idleRange = new Vector2(0.1f, 0.2f),
            moveSpeed = 1000,
        });
        var selectedPositions = new HashSet<Node>();
        // Idle times of at most 0.2 seconds leave room for many selections in 600 steps, so each
        // target with weight should turn up.
        for (int i = 0; i < 600; i++)
        {
            Stage.Step();
            Assert.InRange(poi.idleTimeout, 0, 0.2f);
            Assert.Equal(poi.selected.Position, poi.node.Position);
            selectedPositions.Add(poi.selected);
        }
        // Weights 1, 0, 3 must select A and C, and 0, 0, 3 just C. A zero weight in first place is
        // the edge case where a careless draw could still return A.
        Assert.Equal(positions.Where((_, i) => weights[i] > 0).ToHashSet(), selectedPositions);
    }

    /// <summary>The engine fades in slowly and stops within a second. When the boat leaves, it starts again at full volume and takes long to fade out.</summary>
    [Fact]
    public void MotorboatEngineVolumeFollowsEvents()
    {
        EnterScene("FloatingGasStation", "four:gas-station-string=true");
        BlockingManager.main.Interrupt();
        var engine = Stage.Find("Motorboat/Engine").Get<FloatingGasStationMotorboatSound>();
        // The rows run in sequence on the same engine, so each starts from the volume the last one
        // left. The second "enter" comes at about half volume and must carry on the fade to 1
        // instead of starting over. After "leave", 20 seconds take the volume down to just about
        // 0.9.
        foreach (var (eventPart, seconds, minVolume, maxVolume) in new[] { ("enter", 7f, 0.4f, 0.6f), ("enter", 8, 1, 1), ("stop", 1.1f, 0, 0), ("leave", 20, 0.88f, 0.92f) })
        {
            EventManager.TriggerEvent($"motorboat-{eventPart}-sound");
            Stage.Play(seconds);
            Assert.InRange(engine.currentVolume, minVolume, maxVolume);
        }
    }

    /// <summary>The character without the goose becomes the player character, whichever of the two it was before.</summary>
    [Theory]
    [InlineData("vodizuv", "vodizuv", "Derado")]
    [InlineData("vodizuv", "derado", "Vodizuv")]
    [InlineData("derado", "derado", "Vodizuv")]
    [InlineData("derado", "vodizuv", "Derado")]
    public void CharacterWithoutGooseBecomesPlayerCharacter(string player, string holder, string expectedPlayer)
    {
        Arrive("+four:gas-station-plays=" + player);
        Stage.Play(1);
        // The holder is set before the event because it decides who is left free to play: when
        // "derado" holds the goose, Vodizuv is expected.
        GameStateManager.SetGameVar("temp:holder", holder);
        Stage.Play(1);
        // As at the end of the conversation.
        EventManager.TriggerEvent("goose-held");
        Stage.Play(4);
        Assert.Equal(Stage.Find(expectedPlayer), Stage.FindTagged("Player"));
        // The tag, the marker and the saved variable must all name the same character, or input
        // and story would follow different ones. The variable uses lower case, the nodes don't.
        Assert.Equal(FindCharacter(expectedPlayer), Marker.main.manager);
        Assert.True(IsMet("gas-station-plays=" + expectedPlayer.ToLowerInvariant()));
        ExpectPlayerCanMove();
    }
}
