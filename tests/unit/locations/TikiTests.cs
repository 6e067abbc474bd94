/*
 * Checks the Tiki scene: Patch's telephone calls, strolling characters, the music, the flashlight
 * with the skeletons, the dinghy and the hint at the tugboat. The call tests share a pattern:
 * stand at the counter, make the next call due by setting the timers, and follow the state from
 * Waiting to Ringing and back. Timers are set directly where waiting would take too long, and
 * durations are read from the components, so changed settings do not break the tests. NextCall and
 * Calls.conversations together hold the calls still to come.
 */
using Clv;
using CallState = Clv.TikiPatchIncomingCall.CallState;

namespace Tests.Locations;

public class TikiTests : PlayerStage
{
    const string AtTheCounter = "four:tiki-player-position=Counter";
    const float ShortDelay = 0.3f;

    static TikiPatchIncomingCall Calls => Stage.Find("Calls").Get<TikiPatchIncomingCall>();
    static TikiMusic Music => TikiMusic.main;
    static string NextCall => GameStateManager.GetGameVar(TikiPatchIncomingCall.Next).ToString();
    static void WarpPlayer(float x, float z) => Marker.main.Warp(new Vector3(x, 0, z));

    /// <summary>Makes the next call due: the telephone rings at once unless something prevents it.</summary>
    static void MakeNextCallDue()
    {
        // Both conditions are needed: the waiting time is over, and the last conversation lies far
        // enough back.
        Calls.timer = Calls.timeUntilNextCall;
        Calls.timeSinceLastConversation = Calls.dialogBufferTime;
    }

    /// <summary>Patch answers, talks, hangs up, and the next call is prepared.</summary>
    [Fact]
    public void PatchAnswersCallWhilePlayerIsNear()
    {
        EnterScene("Tiki", AtTheCounter);
        MakeNextCallDue();
        Stage.Play(ShortDelay);
        Assert.Equal(CallState.Ringing, Calls.state);
        Assert.True(Calls.source.IsPlaying);
        // Remembered while the telephone rings, because preparing the next call overwrites the
        // variable and takes one entry out of the list.
        string call = NextCall;
        int initialCallCount = Calls.conversations.Count;
        // Nobody calls for Patch here: he has to pick up by himself.
        Assert.True(WaitFor(() => DialogManager.main.dialogRunning, 20));
        Assert.False(Calls.source.IsPlaying);
        Assert.Equal("Ear", TikiPhone.main.handset.Parent.name);
        FinishConversation();
        Assert.True(WaitFor(() => Calls.state == CallState.Waiting, 10));
        Assert.Equal("Cradle", TikiPhone.main.handset.Parent.name);
        Assert.NotEqual(call, NextCall);
        Assert.Equal(initialCallCount - 1, Calls.conversations.Count);
        ExpectPlayerCanMove();
    }

    [Fact]
    public void CallIsLostWhenPlayerLeavesWhileItRings()
    {
        EnterScene("Tiki", AtTheCounter);
        MakeNextCallDue();
        Stage.Play(ShortDelay);
        string call = NextCall;
        WarpPlayer(12, -2);
        Assert.True(WaitFor(() => Calls.state != CallState.Ringing, 9));
        // The ringing could also have ended because Patch answered, so the new state is checked
        // separately.
        Assert.Equal(CallState.Waiting, Calls.state);
        Assert.NotEqual(call, NextCall);
        // A missed call is used up and does not return to the list.
        Assert.DoesNotContain(call, Calls.conversations);
        Assert.False(Calls.source.IsPlaying);
    }

    [Theory]
    [InlineData("Duvo")]
    [InlineData("Derado")]
    public void StrollingCharacterStopsDuringConversation(string name)
    {
        EnterScene("Tiki", AtTheCounter);
        Node character = Stage.Find(name), actor = Stage.Find("Actor" + name);
        // Talking to a character who happens to stand still would prove nothing, so the test waits
        // until he walks.
        Assert.True(WaitFor(() => character.Get<NavAgent>().velocity.Length() > 1, 60));
        actor.Get<Actor>().Trigger("Talk");
        // Leaves a second for slowing down before the position is recorded.
        Stage.Play(1);
        var position = character.Position;
        // The conversation is left unanswered for longer than a usual stop, and he still may not
        // stroll on.
        Stage.Play(40);
        Assert.True(DialogManager.main.dialogRunning);
        Assert.InRange(Vector3.Distance(position, character.Position), 0, 0.1f);
        FinishConversation();
        Assert.True(WaitFor(() => Vector3.Distance(position, character.Position) > 1, 60));
    }

    [Fact]
    public void PhoneStaysSilentRightAfterConversation()
    {
        EnterScene("Tiki", AtTheCounter);
        EventManager.TriggerEvent("start-conversation");
        // The timers alone would let the telephone ring now, and only the running conversation
        // holds it back.
        MakeNextCallDue();
        Stage.Play(3);
        Assert.Equal(CallState.Waiting, Calls.state);
        EventManager.TriggerEvent("end-conversation");
        Stage.Play(Calls.dialogBufferTime - 1);
        Assert.Equal(CallState.Waiting, Calls.state);
        // Together this is one second more than the buffer after the end of the conversation.
        Stage.Play(2);
        Assert.Equal(CallState.Ringing, Calls.state);
    }

    [Fact]
    public void PhoneStaysSilentAfterLastCall()
    {
        EnterScene("Tiki", AtTheCounter);
        Calls.conversations.Clear();
        // With an empty list there is nothing to prepare, which ends the calls for good. Setting
        // the timers afterwards has no effect.
        Calls.WaitForNextCall();
        MakeNextCallDue();
        Stage.Play(12);
        Assert.Equal(CallState.NoMoreCalls, Calls.state);
        Assert.False(Calls.source.IsPlaying);
    }

    [Fact]
    public void CallOrderDependsOnStoryVariables()
    {
        string GetCallOrder(bool variablesAreSet)
        {
            EnterScene("Tiki", $"{AtTheCounter}+two:met-tove={(variablesAreSet ? "true" : "false")}+one:dog-named={(variablesAreSet ? "true" : "false")}");
            // The next call is no longer in the list, so it is put in front to get the complete
            // order.
            return NextCall + " " + string.Join(" ", Calls.conversations);
        }
        string order = GetCallOrder(false), otherOrder = GetCallOrder(true);
        // The same variables give the same order again, even after a visit with others.
        Assert.Equal(order, GetCallOrder(false));
        Assert.NotEqual(order, otherOrder);
        // Sorted, both orders contain the same calls: the variables only rearrange them.
        Assert.Equal(order.Split(' ').Order(), otherOrder.Split(' ').Order());
    }

    /// <summary>The first song has already played for longer than the second one lasts.</summary>
    [Fact]
    public void SecondSongPlaysInFullWhenRequestedDuringFirst()
    {
        EnterScene("Tiki", AtTheCounter);
        Stage.Play(1);
        Assert.Equal(0, Music.songIndex);
        // If the second song took over this timer, it would count as finished as soon as it
        // started.
        Music.songTimer = Music.songTwo.length + 1;
        Music.PlaySongTwo();
        Assert.False(Music.source.IsPlaying);
        Assert.Equal("false", GameStateManager.GetGameVar("tiki-finished-first-song").ToString());
        Stage.Play(Music.betweenSongPauseDuration + 1);
        Assert.Equal((1, true), (Music.songIndex, Music.playing));
        // Played for about one second since the pause, so the timer began again at zero.
        Assert.InRange(Music.songTimer, 0.5f, 1.5f);
        Assert.True(GameStateManager.CheckCondition("ylva-plays+!temp:waltz"));

        // Jumps to the end of the song, from where the next one follows by itself after the pause.
        Music.songTimer = Music.songTwo.length;
        Stage.Play(Music.betweenSongPauseDuration + 1);
        Assert.Equal((2, true), (Music.songIndex, Music.playing));
        Assert.True(GameStateManager.CheckCondition("ylva-plays+temp:waltz+!temp:heard-all"));
        Music.songTimer = Music.songThree.length;
        Stage.Play(Music.betweenSongPauseDuration + 1);
        // After the third song the index returns to -1, and nothing starts again.
        Assert.Equal((-1, false), (Music.songIndex, Music.playing));
        Assert.True(GameStateManager.CheckCondition("!ylva-plays+temp:heard-all"));
    }

    [Theory]
    [InlineData(90, true, true)]
    [InlineData(-90, true, false)]
    [InlineData(90, false, false)]
    public void SkeletonsAreVisibleOnlyInFlashlightBeam(float heading, bool isFlashlightOn, bool isVisible)
    {
        EnterScene("Tiki");
        WarpPlayer(8.5f, -0.5f);
        // At this place a heading of 90 degrees points the beam at the dancers, and -90 away from
        // them.
        TikiRaverav.main.node.Rotation = Rotations.FromEuler(0, heading, 0);
        if (isFlashlightOn) TikiRaverav.main.EnableFlashlight();
        Stage.Play(1);
        var dancers = Stage.Find("Dancers").Get<TikiSkeletons>();
        // The check below would also pass for an empty array, so the number is verified first.
        Assert.Equal(5, dancers.skeletonRenderers.Length);
        Assert.All(dancers.skeletonRenderers, body => Assert.Equal(isVisible, body.enabled));
    }

    [Fact]
    public void FlashlightIsUnavailableInHut()
    {
        EnterScene("Tiki");
        TikiRaverav.main.EnableFlashlight();
        Stage.Play(1);
        Assert.Equal((1, true), (TikiRaverav.main.weight, TikiRaverav.main.flashlightCollider.enabled));
        WarpPlayer(1.2f, -1);
        Stage.Play(1);
        Assert.Equal((0, false, false), (TikiRaverav.main.weight, TikiRaverav.main.flashlightCollider.enabled, TikiFlashlightAction.main.overlayAction.isEnabled));
        WarpPlayer(12, -2);
        Stage.Play(1);
        // Outside the hut the flashlight can be used again, but stays off until it is switched on.
        Assert.Equal((0, true), (TikiRaverav.main.weight, TikiFlashlightAction.main.overlayAction.isEnabled));
    }

    [Fact]
    public void DinghyPassengerStaysUpright()
    {
        EnterScene("Tiki");
        var passenger = Stage.Find("Dinghy/Wobble/Passenger");
        for (int second = 0; second < 60; second++)
        {
            // Looks once per second for a whole minute, to meet the dinghy in many phases of its
            // wobble.
            Stage.Play(1);
            Assert.InRange(Rotations.Angle(passenger.Up, Axis.Up), 0, 0.5f);
            // Only the wobble is cancelled, and the passenger still turns with the dinghy.
            Assert.InRange(Rotations.Angle(passenger.Forward, Stage.Find("Dinghy").Forward), 0, 0.5f);
        }
    }

    [Fact]
    public void TugboatHintAppearsAfterTimeWithoutConversation()
    {
        EnterScene("Tiki", AtTheCounter);
        var hint = Stage.Find("ActorTugboat").Get<Actor>();
        // Read before the timer is started, so that it is the full duration.
        float seconds = hint.node.Get<TikiEndingHintTimer>().timer;
        EventManager.TriggerEvent("start-ending-hint-timer");
        Stage.Play(0.7f * seconds);
        EventManager.TriggerEvent("start-conversation");
        Stage.Play(0.7f * seconds);
        // 1.4 times the duration has passed in total, but only 0.7 since the conversation began
        // the count anew. The next 0.4 make it 1.1, and the hint appears.
        Assert.True(hint.suppress);
        Stage.Play(0.4f * seconds);
        Assert.False(hint.suppress);
    }
}
