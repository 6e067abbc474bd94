/*
 * Checks the story before and after the mine: the meeting at the portal, the choice of the valley
 * scene, the hypnosis by the phone, and Raverav's way out. Each test enters a scene with a list of
 * story variables joined by plus signs, then triggers events or moves characters and watches
 * locks, positions and conditions over time. Where a WaitFor is expected to return false, it runs
 * for its full time and proves that something does not happen too early or at all.
 */
using Clv;

namespace Tests.Locations;

public class DavivurTests : PlayerStage
{
    static void RaisePortalEvent(string name) => EventManager.TriggerEvent("davivur-mine-portal-" + name);

    /// <summary>Either of the two may be the last to arrive.</summary>
    [Theory]
    [InlineData(0, 9.5f)]
    [InlineData(8, 13)]
    public void PortalConversationIsOfferedAfterBothCharactersArrive(float raveravDelay, float seconds)
    {
        EnterScene("DavivurMinePortal");
        Stage.Play(1);
        RaisePortalEvent("raverav-ends-call");
        Stage.Play(raveravDelay);
        RaisePortalEvent("raverav-pockets-phone");
        // Both times count from the end of the call. With a delay of 0, the actions are still
        // suppressed after 8 seconds and free after 9.5; with a delay of 8, this happens after
        // 11.5 and 13.
        Stage.Play(seconds - raveravDelay - 1.5f);
        Assert.True(Actor.suppressAll);
        Stage.Play(1.5f);
        Assert.False(Actor.suppressAll);
        Assert.True(Vector3.Distance(Places.P("RavidaEnterPosition"), Marker.main.followerPosition) < 0.6f);
        // At this point the player can choose an action but not walk. Only the meeting itself
        // unlocks the marker.
        Assert.True(Marker.main.locked);
        RaisePortalEvent("met-raverav");
        Assert.True(Marker.main.unlocked);
    }

    [Fact]
    public void ReturningPlayerSkipsPortalMeeting()
    {
        EnterScene("DavivurMinePortal", "met-raverav");
        Stage.Play(0.2f);
        var startPosition = Marker.main.followerPosition;
        RaisePortalEvent("raverav-ends-call");
        RaisePortalEvent("raverav-pockets-phone");
        Stage.Play(3);
        // The same events that start the meeting for a new player must not move anyone here, so
        // the position is compared exactly.
        Assert.Equal(startPosition, Marker.main.followerPosition);
        Assert.True(Marker.main.unlocked && !Actor.suppressAll);
    }

    [Theory]
    [InlineData("", "DavivurValleyIntro")]
    [InlineData("davivur-mine-complete", "DavivurValleyOutro")]
    public void ValleySceneDependsOnStory(string variables, string scene)
    {
        EnterScene("DavivurValley", variables);
        Assert.True(WaitFor(() => Stage.SceneName == scene, 20), Stage.SceneName);
    }

    /// <summary>Raverav faces the camera and looks away, twice.</summary>
    [Theory]
    [InlineData(16, false)]
    [InlineData(25, true)]
    public void HypnosisRequiresFacingPhoneLongEnough(float seconds, bool isHypnotised)
    {
        EnterScene("DavivurMineRemains");
        var raverav = Stage.Find("Raverav").Get<CharacterManager>();
        var phone = Stage.FindAll<DavivurMineRemainsCellphone>()[0];
        float initialCameraZ = phone.cameraControl.node.LocalPosition.Z;
        for (int round = 0; round < 2; round++)
        {
            raverav.SnapTo(new Vector3(2, 0, -2), -Axis.Forward);
            Stage.Find("Views/Actor").Get<CameraActor>().SnapToTarget();
            Stage.Play(seconds);
            // The value grows by about 0.02 per second: to 0.32 after 16 seconds, which is too
            // little, and to 0.5 after 25, which is enough.
            Assert.InRange(phone.timeDamped, 0.019f * seconds, 0.021f * seconds);
            Assert.True(phone.cameraControl.node.LocalPosition.Z > initialCameraZ + 1.5f);
            // Facing the phone is not sufficient in the first round; the condition is set only
            // after looking away. In the second round it may be left over from the first.
            Assert.False(round == 0 && GameStateManager.CheckCondition("davivur-mine-hypnosis"));
            raverav.SnapTo(new Vector3(2, 0, -2), Axis.Right);
            Stage.Play(1);
            // Looking away resets the value, so two rounds of 16 seconds do not add up to a
            // hypnosis.
            Assert.Equal(0, phone.timeDamped, 0.01f);
            Assert.Equal(isHypnotised, GameStateManager.CheckCondition("davivur-mine-hypnosis"));
        }
    }

    /// <summary>If Raverav goes up first and calls Ravida, she is outside before him, and never goes back in.</summary>
    [Theory]
    [InlineData("davivur-mine-ravida-end", true)]
    [InlineData("davivur-mine-ravida-end+davivur-mine-heard-about-archivists", true)]
    [InlineData("davivur-mine-raverav-end", false)]
    [InlineData("davivur-mine-ravida-end+raverav-companion", false)]
    public void RaveravWaitsOutsideOnlyIfSheLeftFirst(string variables, bool waitsOutside)
    {
        EnterScene("DavivurValleyOutro", variables);
        var raverav = Stage.Find("Raverav");
        Stage.Play(1);
        // An X below 7 is outside. Raverav starts there only if Ravida's ending was chosen and the
        // two are not yet companions.
        Assert.Equal(waitsOutside, raverav.Position.X < 7);
        if (!waitsOutside) return;
        if (variables.EndsWith("archivists")) EventManager.TriggerEvent("raverav-exits-mine-to-shack");
        Assert.False(WaitFor(() => raverav.Position.X > 7, 24));
        Assert.True(Vector3.Distance(raverav.Position, new Vector3(5.6f, 0, -2.4f)) > 1, "Raverav has not moved");
    }

    /// <summary>Even if no path leads Raverav out, the conversation starts, and the player can move after it.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void RaveravJoinsRavidaAfterLeavingMine(bool hasNoPath)
    {
        EnterScene("DavivurValleyOutro");
        var raverav = Stage.Find("Raverav").Get<CharacterManager>();
        // An empty mask leaves the agent no area to walk on, so no path can be found.
        if (hasNoPath) raverav.agent.areaMask = 0;
        Assert.False(WaitFor(() => !InputManager.main.locked, 20));
        Assert.True(WaitFor(() => DialogManager.main.dialogRunning, 25));
        Assert.True(!InputManager.main.locked && Marker.main.locked && Actor.suppressAll);
        FinishConversation();
        ExpectPlayerCanMove();
        Assert.True(GameStateManager.CheckCondition("raverav-companion+ravida-limp+temp:talked-to-raverav") && !Actor.suppressAll);
        Assert.True(raverav.Get<CharacterCompanion>().enabled);
    }
}
