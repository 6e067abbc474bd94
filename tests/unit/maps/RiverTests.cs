/*
 * Sails the boat through Riverworld and checks its landings, conversations, other boats, the
 * endless chain of river segments and the order of the sections. EnterRiver stores the section,
 * stop and boat in game variables, enters the scene and starts recording three kinds of events. By
 * default it also cuts short the section's script, so that a test can set destinations and
 * conversations itself. Positions along the river are given as a location on one running scale, on
 * which Boat.location and Landing can be compared.
 */
using Clv;
using Clv.UI;

namespace Tests.Maps;

public class RiverTests : PlayerStage
{
    /// <summary>
    /// Distance in the scene for one unit of location, which is the length of one segment.
    /// </summary>
    const float MetresPerUnit = 160;

    static RiverworldManager River => RiverworldManager.main;
    static RiverworldBoat Boat => River.boat;
    /// <summary>
    /// Converted to the running scale of Boat.location, and read anew each time because the
    /// destination changes.
    /// </summary>
    static float Landing => River.destination.GetAbsoluteLocation();

    /// <summary>
    /// Names in the order of their arrival, so a test can check the count as well as the absence of
    /// events.
    /// </summary>
    readonly List<string> events = [];

    /// <summary>
    /// The state names the section of the river. Each visited location is stored as "disembarked",
    /// so that the boat has no reason to land there again.
    /// </summary>
    void EnterRiver(string state, string stop = "", bool runsScripts = false, string boat = "tugboat", params string[] visited)
    {
        Begin(GameStateManager.Act.ActFour);
        GameStateManager.SetGameVar("riverworld-state", state);
        GameStateManager.SetGameVar("riverworld-stop", stop);
        GameStateManager.SetGameVar("riverworld-boat", boat);
        foreach (string location in visited) GameStateManager.SetGameVar("riverworld-" + location, "disembarked");
        // The variables are stored before the scene loads, because it takes its section and boat
        // from them as it starts.
        GlobalPersistentState.saveGame.Commit();
        Assert.True(Stage.Enter("Riverworld"));
        foreach (string name in new[] { "boat-stop", "segment-change", "on-lake" }) EventManager.AddEventListener(name, () => events.Add(name));
        // Pausing keeps the script from acting during the first step. Interrupt then drops it, and
        // only after that may scripts run again; unpausing first would let it begin.
        BlockingManager.main.paused = !runsScripts;
        Stage.Step();
        if (!runsScripts) BlockingManager.main.Interrupt();
        BlockingManager.main.paused = false;
    }

    static BaseConversation StartConversation(string name) => DialogManager.main.Conversation(DialogManager.main.conversationLookup[name]);

    [Fact]
    public void BoatWaitsAtLandingUntilConversationEnds()
    {
        EnterRiver("Landing", "Landing");
        // Gives the boat a propeller of its own that this test can follow through propTime.
        Boat.prop = new Node("Propeller", Boat.node);
        River.SetDestination("Landing");
        River.EnableDialogThrottle();
        StartConversation("Landing");
        Stage.Play(20);
        // The boat was entered at this stop and has to stay exactly there while the conversation
        // runs.
        Assert.Equal(Landing, Boat.location, 0.00001f);
        Assert.InRange(Vector3.Distance(Boat.node.Position, River.GetTransformAt(Landing).Position), 0, 0.01f);
        // At rest, the propeller turns back slowly.
        float turns = 2 * Boat.propTime;
        Stage.Play(1);
        Assert.InRange(2 * Boat.propTime - turns, -0.5f, 0);
        Assert.Empty(events);

        DialogManager.main.DebugEndConversation();
        Assert.True(WaitFor(() => !DialogManager.main.dialogRunning, 5));
        // The landing is reported only after a pause of minDialogPadding, so there must be no
        // event just before it is over.
        Stage.Play(Boat.minDialogPadding - 0.1f);
        Assert.Empty(events);
        Stage.Play(5);
        Assert.Equal(["boat-stop"], events);
    }

    /// <summary>
    /// The last case stores a name that belongs to no boat, and the tugboat takes its place.
    /// </summary>
    [Theory]
    [InlineData("dinghy", "Dinghy")]
    [InlineData("", "Tugboat")]
    [InlineData("ark", "Tugboat")]
    public void OnlySavedOrDefaultBoatIsActive(string stored, string expected)
    {
        EnterRiver("Willows", boat: stored);
        Assert.Equal([expected], Stage.FindAll<RiverworldBoat>().ConvertAll(boat => boat.name));
        Assert.True(Boat.node.GetInChildren<Light>().enabled);
    }

    [Fact]
    public void BoatLandsWhenConversationEnds()
    {
        EnterRiver("Willows");
        River.SetDestination("House");
        River.EnableDialogThrottle();
        StartConversation("Wheel");
        // A player who takes two minutes to read the conversation.
        for (int remainingSeconds = 120; remainingSeconds > 0; remainingSeconds--)
        {
            DialogManager.main.readingWpmSamples.Clear();
            DialogManager.main.readingWpmSamples.Enqueue(1);
            float secondsAtOneWpm = DialogManager.main.GuessRemainingTime();
            DialogManager.main.readingWpmSamples.Clear();
            // Time is inversely proportional to speed: if one word per minute would take 6000
            // seconds and 120 remain, the speed must be 50. Rounding up keeps it above zero.
            DialogManager.main.readingWpmSamples.Enqueue((int)MathF.Ceiling(secondsAtOneWpm / remainingSeconds));
            Stage.Play(1);
        }
        // Close to the landing, at most 0.15 * 160 = 24 metres before it, but not past it while
        // the player still reads.
        Assert.InRange(Boat.location, Landing - 0.15f, Landing);
        DialogManager.main.DebugEndConversation();
        Assert.True(WaitFor(() => events.Contains("boat-stop"), 20), $"{Boat.location} of {Landing}");
    }

    [Fact]
    public void ClosingMenuDoesNotReleaseBoatStoppedByScript()
    {
        EnterRiver("Downstream");
        Stage.Play(10);
        MainMenu.main.Open();
        Stage.Play(12);
        // The open menu brings the boat to a complete stop, and closing it has to set the boat
        // moving again.
        Assert.Equal(0, Boat.locationVelocity);
        MainMenu.main.EscapeMenu();
        Stage.Play(5);
        Assert.True(Boat.locationVelocity > 0);

        Boat.Stop();
        // Remembered before the menu opens, so that any drift after it closes shows up as a
        // difference.
        float stopLocation = Boat.stopLocation;
        Stage.Play(12);
        MainMenu.main.Open();
        Stage.Play(2);
        MainMenu.main.EscapeMenu();
        Stage.Play(5);
        Assert.Equal(stopLocation, Boat.location, 0.0001f);
        // Only Go ends a stop that was made by Stop; closing the menu must not.
        Boat.Go();
        Stage.Play(5);
        Assert.True(Boat.location > stopLocation);
    }

    [Fact]
    public void OtherBoatsPassLandingWithoutEvents()
    {
        EnterRiver("Willows");
        River.SetDestination("House");
        EventManager.TriggerEvent("enter-post");
        // Each event brings in one more boat.
        EventManager.TriggerEvent("enter-post");
        var otherBoats = Stage.FindAll<RiverworldBoat>().FindAll(boat => boat != Boat);
        Assert.Equal(2, otherBoats.Count);
        Assert.True(WaitFor(() => events.Contains("boat-stop"), 120));
        Assert.Equal(Landing, Boat.location, 0.0001f);
        // The other boat has to pass the landing, or the single event checked at the end would
        // prove nothing.
        Assert.True(WaitFor(() => otherBoats[0].location > Landing, 90));
        // They are destroyed when they are out of sight.
        Assert.True(WaitFor(() => !otherBoats[0].Exists() && !otherBoats[1].Exists(), 200));
        // Exactly one landing was reported, that of the player's boat, although all three came by.
        Assert.Single(events, "boat-stop");
    }

    /// <summary>Otherwise, it would overtake again at the next landing. A boat that is still behind gets another section to do so.</summary>
    [Theory]
    [InlineData(0.4f, true)]
    [InlineData(-0.4f, false)]
    public void BoatThatHasOvertakenIsRemovedInNextSection(float lead, bool expectsRemoval)
    {
        EnterRiver("Willows");
        // The camera turns slowly from the river ahead to the bank.
        River.SetFeature("Across");
        Stage.Play(12);
        // Set before the event that brings in the other boat. A positive lead means ahead of the
        // player's boat, a negative one behind.
        Stage.FindFirst<RiverworldEncounters>().lead = lead;
        EventManager.TriggerEvent("enter-removals");
        var otherBoat = Stage.FindAll<RiverworldBoat>().Find(boat => boat != Boat);
        Stage.Play(1);
        // Neither boat may vanish within its own section, whichever is in front.
        Assert.True(otherBoat.Exists());
        River.QueueState("FloatingGasStation");
        // Ends what the current section still has to do, so that the queued one can begin.
        BlockingManager.main.Interrupt();
        Stage.Play(3);
        Assert.Equal(expectsRemoval, !otherBoat.Exists());
    }

    /// <summary>The river has no gaps at bends, before or behind the lake, and only consists of the boat's segment and those next to it.</summary>
    [Fact]
    public void RiverIsEndlessAndWithoutGaps()
    {
        EnterRiver("Willows");
        var previousPosition = Boat.node.Position;
        float previousHeading = Boat.node.Euler.Y;
        var segment = River.current;
        int passedSegments = 0;
        // Moves the boat by hand through 14 segments in steps of a hundredth, so that every joint
        // is crossed slowly enough to notice a jump.
        for (float location = 0; location < 14; location += 0.01f)
        {
            // The summed float rarely equals 2.5 exactly, so half a step of tolerance picks the
            // step nearest to it.
            if (MathF.Abs(location - 2.5f) < 0.005f) River.QueueState("Lake");
            // Queues the way out as soon as the boat is on the lake, so that there is only one
            // lake segment.
            if (River.current.id == "lake" && River.state.id == "Lake") River.QueueState("Downstream");
            Boat.SetLocation(location);
            Stage.Step();
            // A step is 0.01 * 160 = 1.6 metres, and the limit of 1.76 leaves a tenth for bends. A
            // gap between two segments would exceed it.
            Assert.InRange(Vector3.Distance(previousPosition, Boat.node.Position), 0, MetresPerUnit * 0.011f);
            Assert.InRange(MathF.Abs(Rotations.DeltaAngle(previousHeading, Boat.node.Euler.Y)), 0, 1);
            (previousPosition, previousHeading) = (Boat.node.Position, Boat.node.Euler.Y);
            if (River.current != segment) passedSegments++;
            segment = River.current;
            // The chain is tail, current and head, and both outer links must be cut when a segment
            // is dropped or added.
            Assert.True(River.tail.next == River.current && River.current.next == River.head && River.head.next == null && River.tail.previous == null);
        }
        // The audio listener has followed the boat.
        Assert.InRange(Vector3.Distance(AudioManager.main.audioListener.Position, Boat.node.Position), 0, 2);
        Assert.Single(events, "on-lake");
        Assert.Equal(100, RiverworldLake.main.node.Position.Y);
        Assert.Equal(3, Stage.Find("RiverworldRiver").Children.Count);
        // Every change of segment was announced exactly once.
        Assert.Equal(passedSegments, events.Count(name => name == "segment-change"));
    }

    [Theory]
    [InlineData("PalmColony", "Colony")]
    [InlineData("Lake", "Street")]
    [InlineData("Landing", "Landing")]
    public void ConversationStartsBesideItsSubject(string state, string location)
    {
        // The section's script runs here, because it chooses the destination and starts the
        // conversation.
        EnterRiver(state, runsScripts: true);
        Assert.True(WaitFor(() => DialogManager.main.dialogRunning, 60));
        Assert.Equal(location, River.destinationName);
        // Either side of the landing is allowed, as long as the subject is in view.
        Assert.InRange(MathF.Abs(Landing - Boat.location), 0, River.destination.viewDistance);
    }

    /// <summary>When the player resumes the journey in any section, the boat passes all locations that were visited, and reaches the next section.</summary>
    [Theory]
    [InlineData("Willows", "Lake")]
    [InlineData("FloatingGasStation", "Bridge")]
    [InlineData("Lake", "Landing")]
    [InlineData("Bridge", "PalmColony")]
    [InlineData("Landing", "PhoneRoom")]
    [InlineData("PalmColony", "ResearchLab")]
    [InlineData("PhoneRoom", "Grove")]
    [InlineData("ResearchLab", "Exchange")]
    [InlineData("Grove", "Restaurant")]
    [InlineData("Exchange", "Dockyard")]
    [InlineData("Restaurant", "ashore")]
    [InlineData("Dockyard", "ashore")]
    [InlineData("Silo", "ashore")]
    [InlineData("Downstream", "ashore")]
    public void ResumedSectionLeadsToNextSection(string state, string nextSection)
    {
        EnterRiver(state, runsScripts: true, visited: ["floating-gas-station", "palm-colony", "phone-room", "research-lab", "grove", "exchange", "restaurant"]);
        // The river no longer exists once the boat's journey has ended ashore, which also counts
        // as arrival.
        bool HasArrived() => !River.Exists() || River.state.id == nextSection;
        // A section may hold several conversations, and each has to end before the boat goes on.
        // The limit of nine stops a journey that never arrives.
        for (int conversations = 0; conversations < 9 && !HasArrived(); conversations++)
        {
            FinishConversation();
            WaitFor(() => HasArrived() || DialogManager.main.dialogRunning, 120);
        }
        // A river that is gone is reported as "ashore", so one comparison serves both kinds of
        // ending.
        Assert.Equal(nextSection, River.OrNull()?.state.id ?? "ashore");
    }

    [Fact]
    public void LastSegmentOfSequenceStartsNextSection()
    {
        EnterRiver("Downstream");
        var prefabs = River.stateLookup["Downstream"].riverPrefabs;
        // A section of just two segments, after which Bridge has to follow by itself.
        River.stateLookup["Short"] = new RiverworldState { id = "Short", sequential = true, riverPrefabs = [prefabs[0], prefabs[1]], nextState = "Bridge" };
        River.QueueState("Short");
        Boat.SetLocation(1.01f);
        Stage.Step();
        // In the second segment only the first of the section has been laid ahead, so it is not
        // finished.
        Assert.Equal("Short", River.state.id);
        Boat.SetLocation(2.01f);
        Stage.Step();
        Assert.Equal("Bridge", River.state.id);
        Assert.Equal("Bridge", GameStateManager.GetGameVar("riverworld-state").ToString());
        // The next section starts when the last segment is laid ahead of the boat, not when the
        // boat reaches it: that segment is still the head.
        Assert.Equal(prefabs[1].Get<RiverworldRiver>().id, River.head.id);
    }

    [Fact]
    public void BoatIsAtSameLandingAfterSceneAshore()
    {
        EnterRiver("Landing");
        // With both debug settings, the scene ashore is skipped and the river loads again
        // directly.
        DebugManager.debugActivated = River.debugSkipScenes = true;
        River.SetDestination("Landing");
        Assert.True(WaitFor(() => events.Contains("boat-stop"), 120));
        // The old manager is kept to tell it from the new one, which has to be initialized before
        // its boat can be compared.
        var (location, previousRiver) = (Boat.location, River);
        River.LoadScene("FloatingGasStation");
        Assert.True(WaitFor(() => River.Exists() && River != previousRiver && River.initialized, 20));
        DebugManager.debugActivated = false;
        Assert.Equal(location, Boat.location, 0.00001f);
        // The camera still faces the landing.
        Assert.InRange(MathF.Abs(Rotations.DeltaAngle(River.stop.Facing, RiverworldCamera.main.node.Euler.Y)), 0, 2);
    }

    /// <summary>
    /// The stored counter chooses the tune and is raised by one, so that the next story gets
    /// another.
    /// </summary>
    [Theory]
    [InlineData(7, "story-rain")]
    [InlineData(9, "story-loan")]
    public void EachStoryPlaysNextTune(int storyCount, string tune)
    {
        EnterRiver("Willows");
        GameStateManager.SetGameVar("riverworld-storytelling-playlist-counter", storyCount);
        EventManager.TriggerEvent("start-story");
        Stage.Play(1);
        Assert.True(AudioEventManager.main.ClipIsPlaying(tune));
        Assert.Equal(storyCount + 1, GameStateManager.GetGameVar("riverworld-storytelling-playlist-counter").ToInteger());
        EventManager.TriggerEvent("end-story");
        // Leaves time for the tune to end, as it need not stop at once.
        Stage.Play(3);
        Assert.False(AudioEventManager.main.ClipIsPlaying(tune));
    }

    [Theory]
    [InlineData("Willows", 4)]
    [InlineData("Lake", 5)]
    public void JourneyContinuesAfterRandomInput(string state, int seed)
    {
        EnterRiver(state, runsScripts: true);
        TapRandomly(seed, () => EnterRiver(state, runsScripts: true));
        // The boat may be waiting for a conversation that the taps have started, so it is ended
        // before the location is noted.
        FinishConversation();
        float initialLocation = Boat.location;
        // Moving on by a tenth of a segment is enough, and so is a new conversation, since the
        // boat may rightly wait for that.
        Assert.True(WaitFor(() => Boat.location > initialLocation + 0.1f || DialogManager.main.dialogRunning, 120));
    }
}
