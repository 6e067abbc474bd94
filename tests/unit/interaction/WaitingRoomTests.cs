/*
 * Plays a scene from random taps to the way out, using the mouse helpers inherited from
 * PlayerStage. The stages depend on each other: the conversation left by the random taps is
 * finished first, then the player walks to two spots, talks to Oda and leaves through the door.
 * Waits with a time limit separate them, so a blocked player fails at the stage where it happens.
 */
using Clv;
using Walks;

namespace Tests.Interaction;

/// <summary>Plays the waiting room with a mouse.</summary>
public class WaitingRoomTests : PlayerStage
{
    [Fact]
    public void PlayerCanWalkTalkAndLeaveAfter500Taps()
    {
        Stage.Enter("Room");
        // The callback enters the room anew, for taps that lead out of it.
        TapRandomly(3, () => Stage.Enter("Room"));

        FinishConversation();
        Assert.True(WaitFor(() => Actor.current == null && Marker.main.unlocked, 20), $"{Actor.current} keeps the player; talking {DialogManager.main.dialogRunning}; paused {GameStateManager.paused}; locks {Marker.main.lockCount}; {string.Join(" / ", ScreenContent.GetTexts())}");
        Stage.Play(2);
        var player = Stage.Find("Ravida");
        foreach (float x in (float[])[4, -1])
        {
            var viewportPoint = Camera.Main.WorldToViewport(new Vector3(x, 0, -1.5f));
            Tap(new Vector2(viewportPoint.X, viewportPoint.Y) * Screen);
            Assert.True(WaitFor(() => MathF.Abs(player.Position.X - x) < 1, 10), $"{player.Position} instead of {x}");
        }

        // Talking takes two taps: one on the node, which brings up its label, and one on that
        // label.
        Tap(ScreenContent.FindNode("Oda").Value);
        Assert.True(WaitFor(() => ScreenContent.FindText("Oda") != null, 10), "Oda offers nothing");
        Stage.Play(0.5f);
        Tap(ScreenContent.FindText("Oda").Value);
        Assert.True(WaitFor(() => DialogManager.main.dialogRunning, 5), "Oda does not talk");
        FinishConversation();
        Assert.True(WaitFor(() => Actor.current == null, 5));
        Stage.Play(2);

        Tap(ScreenContent.FindNode("Door").Value);
        Assert.True(WaitFor(() => ScreenContent.FindText("Out") != null, 15), "The door offers nothing");
        Stage.Play(0.5f);
        Tap(ScreenContent.FindText("Out").Value);
        Assert.True(WaitFor(() => Stage.SceneName != "Room", 15), "The door leads nowhere");
    }
}
