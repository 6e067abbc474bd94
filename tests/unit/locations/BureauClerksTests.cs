/*
 * Checks who in the Bureau scene talks to the player character, watches her or shows her slides,
 * depending on game variables, her position and the light. EnterBureau prepares the variables,
 * enters the scene and removes the wanderers; PlaceRavida then moves her without walking. The
 * tests let time pass and read the state of actors, workers and the meeting directly.
 */
using Clv;

namespace Tests.Locations;

/// <summary>The clerks, who send the player character from one to the next, the other workers, and their meeting.</summary>
public class BureauClerksTests : PlayerStage
{
    static CharacterManager Ravida => Marker.main.manager;

    static T Find<T>(string path) where T : Component => Stage.Find(path).Get<T>();

    /// <summary>
    /// Variables are given without their "two:" prefix. They have to be set and committed before
    /// the scene is entered, because its objects are checked in the state that follows from them.
    /// </summary>
    void EnterBureau(params string[] variables)
    {
        Begin();
        GameStateManager.SetGameVar("two:bureau-saw-zari-intro", true);
        foreach (string change in variables) GameStateManager.ApplyVariableChange("two:" + change);
        GlobalPersistentState.saveGame.Commit();
        Assert.True(Stage.Enter("Bureau"));
        // Wanderers move about on their own and could disturb the timing and the positions in
        // these tests.
        foreach (var wanderer in Stage.FindAll<BureauWanderer>()) wanderer.Destroy();
        Stage.Step();
    }

    /// <summary>
    /// Moves both the navigation agent and the character, so that the two agree on where she is.
    /// </summary>
    static void PlaceRavida(float x, float y, float z)
    {
        var destination = new Node("Place") { Position = new Vector3(x, y, z) };
        Ravida.agent.Warp(destination.Position);
        Ravida.SnapTo(destination);
    }

    /// <summary>The player character passes Rick while another conversation is running, and can move until Rick begins.</summary>
    [Fact]
    public void RickWaitsForRunningConversation()
    {
        EnterBureau();
        // This conversation must be running before she is placed near Rick, otherwise he could
        // begin at once.
        var other = DialogManager.main.Conversation(new TextAsset("Other", "<conversation><scene name='intro' nextScene='end'><line>Yes?</line></scene></conversation>"));
        PlaceRavida(0, 0, 2);
        Stage.Play(3);
        Assert.True(other.Exists());
        Assert.False(Marker.main.locked || Actor.suppressAll);
        DialogManager.main.DebugEndConversation();
        Assert.True(WaitFor(() => Marker.main.locked && Actor.suppressAll && DialogManager.main.dialogRunning, 5), "Rick's conversation does not start");
        EventManager.TriggerEvent("end-rick-interception-conversation");
        // No step is played after the event, so control has to be returned while the event is
        // being handled.
        Assert.False(Marker.main.locked || Actor.suppressAll);
        Assert.False(Find<Actor>("First/ActorRebecca").suppress);
    }

    [Theory]
    [InlineData("", "Zari")]
    [InlineData("ed", "Ed")]
    [InlineData("ellen", "Ellen")]
    [InlineData("ellen", "", "storage-ravida-collapsed=true")]
    public void OnlyNextClerkIsAvailableUntilRavidaCollapses(string step, string expected, string laterVariable = "bureau-visited-and-left=true")
    {
        EnterBureau("bureau-intercepted-by-rick=true", "bureau-runaround-step=" + step, laterVariable);
        string[] availableClerks = [.. new[] { "First/ActorRebecca", "Second/ActorEd", "Fifth/ActorEllen", "Second/ActorZari" }.Where(path => !Find<Actor>(path).suppress)];
        // "Second/ActorZari" becomes "Zari". The names are joined, so a second available clerk
        // would give "Ed Zari" and fail, and no clerk gives an empty string.
        Assert.Equal(expected, string.Join(" ", availableClerks.Select(path => path.Split("Actor")[1])));
    }

    [Fact]
    public void WorkersWatchPlayerWhoStaysTooLong()
    {
        EnterBureau("bureau-intercepted-by-rick=true");
        var clerk = Find<BureauDeskWorker>("First/Clerk1/Worker");
        var listener = Find<BureauSittingWorker>("First/Meeting/Listener1/Worker");
        PlaceRavida(-9, 5, 2);
        Stage.Play(9);
        // One second away has to interrupt the count. Without that, the 9 seconds before and the 9
        // after would add up to 18, more than the 17 after which the clerk is watching below.
        PlaceRavida(0, 5, 2);
        Stage.Play(1);
        PlaceRavida(-9, 5, 2);
        Stage.Play(9);
        Assert.False(clerk.isWatching);
        Stage.Play(8);
        Assert.True(clerk.isWatching);
        Assert.Equal(1, clerk.watchState.Weight);
        PlaceRavida(9, 5, 2);
        Stage.Play(6);
        Assert.False(clerk.isWatching);
        Assert.False(listener.isWatching);
        Stage.Play(18);
        // The listener is more patient than the clerk: not yet watching after 6 seconds, but after
        // 24.
        Assert.True(listener.isWatching);
        // The angle may have either sign, depending on the side to which the listener turns.
        Assert.True(MathF.Abs(listener.dampedAngle) > 90, "The listener does not turn to the player");
    }

    /// <summary>There is no slide 12, so the last one is shown. Slide 3 is ignored while the slides change.</summary>
    [Theory]
    [InlineData(0.5f, 0, true)]
    [InlineData(0.85f, 0.5f, false)]
    [InlineData(1, 1, false)]
    public void DarknessDeterminesSlideVisibility(float darkness, float visibility, bool isSuppressed)
    {
        EnterBureau("bureau-intercepted-by-rick=true");
        var meeting = Find<BureauMeeting>("First/Show");
        meeting.OnWatchSlide();
        BureauLighting.main.blend = darkness;
        EventManager.TriggerEvent("slide-12");
        // Raised without a step in between, so the change to the last slide is still under way.
        EventManager.TriggerEvent("slide-3");
        Stage.Play(0.5f);
        Assert.Equal(9, meeting.slideIndex);
        // At a darkness of 0.85 the slide is half visible, at 0.5 not at all.
        Assert.Equal(visibility, meeting.slides[9].alpha[0].Get<Renderer>().material.GetFloat("_Alpha"), 2);
        Assert.False(meeting.slides[0].alpha[0].IsActive);
        Assert.Equal(isSuppressed, meeting.slideActor.suppress);
        // As long as it is too bright for the slides, the point of interest stays at the call
        // position; otherwise it is at the screen.
        Assert.Equal(isSuppressed ? meeting.callPoi.Position : meeting.screenPoi.Position, meeting.poi.Position);
    }
}
