/*
 * Checks the camera that circles the motorcycle, and then the course of the Breakdown scene.
 * Progress is stored in the game variable breakdown-sub-section, so EnterSection can start at any
 * part, and Section reads which part has been reached. The tests raise the events that end
 * conversations instead of reading them, and then wait for the next section, camera or lock.
 */
using Clv;

namespace Tests.Locations;

/// <summary>The breakdown's three parts: at the roadside, on the motorcycle, and at the roadside again.</summary>
public class BreakdownTests : PlayerStage
{
    static string Section => GameStateManager.GetGameVar("breakdown-sub-section").ToString();
    static string View => Breakdown.main.currentCamera.node.name;

    /// <summary>
    /// The extra variables are appended as they are, so each must begin with a plus sign, as in
    /// "+three:breakdown-agreed-to-stop=true".
    /// </summary>
    void EnterSection(string section, string extraVariables = "") => EnterScene("Breakdown", "three:breakdown-sub-section=" + section + extraVariables);

    static TextAsset Remark => new("Remark", "<conversation><scene name=\"intro\" nextScene=\"end\"><line>Go on.</line></scene></conversation>");

    /// <summary>The camera never turns back: if it is slightly past a side, it goes all the way round.</summary>
    [Theory]
    [InlineData(2.5f, "Front", 2.5f)]
    [InlineData(2.6f, "Front", 3.5f)]
    [InlineData(3, "Back", 3)]
    [InlineData(3.01f, "Back", 4)]
    [InlineData(0.8f, "DeradoSide", 1.75f)]
    [InlineData(0.375f, "VodizuvSide", 1.25f)]
    [InlineData(0.375f, "QuarterTurn", 0.625f)]
    public void CameraOnlyTurnsForwardsToRequestedSide(float spinTime, string side, float expectedSpinTime)
    {
        // One unit of spinTime is a full turn. Back is at whole numbers, VodizuvSide at .25, Front
        // at .5 and DeradoSide at .75, while QuarterTurn adds 0.25 to the current value. From 2.6,
        // Front at 2.5 has been passed, so the target is 3.5; from exactly 2.5 the camera stays.
        var spin = new BreakdownBikeCameraOrigin { spinTime = spinTime, spinTimeTarget = spinTime };
        new Node("Spin").Add(spin);
        spin.node.Send(side);
        Assert.Equal(expectedSpinTime, spin.spinTimeTarget, 0.0001f);
    }

    [Theory]
    [InlineData("", "Roadside camera", "raverav-goes-to-radio", "bike1", "Camera")]
    [InlineData("somewhere", "Roadside camera", "raverav-goes-to-radio", "bike1", "Camera")]
    [InlineData("bike1", "Camera", "end-first-bike-conversation", "bike2", "Camera")]
    [InlineData("bike2", "Camera", "end-final-bike-conversation", "end", "Roadside camera")]
    public void ResumedSectionLeadsToNextSection(string section, string view, string endingEvent, string nextSection, string nextView)
    {
        // An unknown section such as "somewhere" has to behave like an empty one and start at the
        // roadside.
        EnterSection(section);
        Stage.Play(1);
        Assert.Equal(view, View);
        Assert.False(InputManager.main.locked);
        Assert.Equal(section == "bike1", AudioEventManager.main.ClipIsPlaying("synthpop"));
        // The bumps belong to the ride, so they may only be heard while the camera on the
        // motorcycle is in use.
        Assert.Equal(view == "Camera", Stage.FindFirst<BreakdownBikeBumpSounds>().bumping);
        EventManager.TriggerEvent(endingEvent);
        Assert.True(WaitFor(() => Section == nextSection, 40));
        // The section changes before the transition is over, so input and actions are awaited
        // separately.
        Assert.True(WaitFor(() => !InputManager.main.locked && !Actor.suppressAll, 12));
        Assert.Equal(nextView, View);
    }

    [Fact]
    public void MotorcycleArrivesOnlyAfterConversation()
    {
        EnterSection("");
        EventManager.TriggerEvent("raverav-goes-to-radio");
        Stage.Play(5 + 14);
        // From here on a conversation counts as running, and the motorcycle has to hold back for
        // as long as it does.
        EventManager.TriggerEvent("actor-start-conversation");
        Stage.Play(10);
        Assert.False(InputManager.main.locked);
        EventManager.TriggerEvent("end-conversation");
        // There is a short pause after the conversation: half a second later the player is still
        // free, and a second after that input is locked for the arrival.
        Stage.Play(0.5f);
        Assert.False(InputManager.main.locked);
        Stage.Play(1);
        Assert.True(InputManager.main.locked);
    }

    [Theory]
    [InlineData("+three:breakdown-bike-talked-about-sidecar=true", "bike2", false)]
    [InlineData("+three:breakdown-agreed-to-stop=true", "end", false)]
    [InlineData("+three:breakdown-bike-talked-about-brake-disc=true+three:breakdown-bike-talked-about-headlight=true+three:breakdown-bike-talked-about-sidecar=true", "bike2", true)]
    public void DiscussedTopicsDetermineHowSecondRideContinues(string discussedTopics, string section, bool conversationRuns)
    {
        EnterSection("bike2", discussedTopics);
        EventManager.TriggerEvent("end-second-bike-conversation");
        Stage.Play(5);
        // With one topic discussed the ride goes on in silence, and with all three a conversation
        // starts, both still in bike2. Agreeing to stop leads to the end section straight away.
        Assert.Equal(section, Section);
        Assert.Equal(conversationRuns, DialogManager.main.dialogRunning);
    }

    /// <summary>Another conversation may be running when the motorcycle stops.</summary>
    [Fact]
    public void FinalConversationWaitsForRunningConversation()
    {
        EnterSection("end");
        EventManager.TriggerEvent("bike-passing-conversation-end");
        Stage.Play(10);
        var remark = DialogManager.main.Conversation(Remark);
        Stage.Play(12);
        // Besides showing that the remark is still open, this proves that the final conversation
        // has not started next to it.
        Assert.Same(remark, Assert.Single(DialogManager.main.activeConversations));
        DialogManager.main.RemoveConversation(remark);
        // The remark has been removed, so a running conversation can now only be the final one.
        Assert.True(WaitFor(() => DialogManager.main.dialogRunning, 1));
        Assert.True(Marker.main.locked);
        Assert.True(WaitFor(() => Vector3.Distance(Stage.Find("Vodizuv").Position, Stage.Find("Places/Vodizuv").Position) < 0.6f, 1));
    }

    [Fact]
    public void PassingMotorcycleMovesTreeAndNewspaper()
    {
        EnterSection("bike1");
        var (tree, paper) = (Stage.FindFirst<BreakdownTree>(), Stage.FindFirst<BreakdownDebris>().Find("Object/Newspaper"));
        var (initialAmplitude, initialPosition) = (tree.amplitude, paper.Position);
        BreakdownBike.main.DriveBy();
        float maxAmplitude = 0;
        for (int i = 0; i < 5 * 60; i++)
        {
            Stage.Step();
            // The gust rises and fades within the loop, so the peak is collected at each step; a
            // single reading afterwards would miss it.
            maxAmplitude = MathF.Max(maxAmplitude, tree.amplitude);
        }
        Assert.Equal(1, maxAmplitude, 0.01f);
        Assert.True(Vector3.Distance(initialPosition, paper.Position) > 2);
        Stage.Play(4);
        // The tree must calm down to the amplitude it had before the motorcycle passed.
        Assert.Equal(initialAmplitude, tree.amplitude, 0.01f);
    }
}
