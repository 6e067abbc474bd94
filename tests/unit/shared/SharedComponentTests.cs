/*
 * Checks that scripts, coroutines and conversations wait for what they started. Each case plays
 * simulated time up to a moment at which the next step must not have happened yet or must have
 * finished, then looks at the log or a flag. Margins around the durations are small, so changing a
 * clip length or a delay also means changing the played times.
 */
using Clv;

namespace Tests.Shared;

public class SharedComponentTests : ConversationStage
{
    [Fact]
    public void ScriptWaitsForDoorAndDoorFollowsCondition()
    {
        var clip = new Clip { Name = "Open" };
        // Channel 1 turns the leaf around Y, from 0 to 90 degrees in one second. This length sets
        // the waiting times below.
        clip.GetCurve("Leaf.turn").GetChannel(1).Add(0, 0);
        clip.GetCurve("Leaf.turn").GetChannel(1).Add(1, 90);
        clip.Finish();
        Node leaf = null;
        BeginConversation("""
            Main Message Door On Wait
            Main Log open
            Main Message Door Off
            Main Log told
            """, () =>
        {
            var door = new Node("Door");
            leaf = new Node("Leaf", door);
            door.Add<ClipPlayer>().AddClip(clip);
            door.Add(new Switchable { clip = "Open", condition = "lamp-given" });
        });
        Stage.Play(0.9f);
        Assert.Equal("", TakeLog());
        Stage.Play(0.2f);
        // The first message has "Wait", so "open" appears only after the clip's one second. The
        // second has none, and "told" follows at once.
        Assert.Equal("open; told", TakeLog());
        Stage.Play(1.2f);
        Assert.Equal(0, leaf.LocalEuler.Y, 1);
        // From here on the condition moves the door, without a message from the script.
        GameStateManager.SetGameVar("lamp-given", true);
        Stage.Play(1.2f);
        Assert.Equal(90, leaf.LocalEuler.Y, 1);
    }

    /// <summary>The second position is beyond the floor.</summary>
    [Theory]
    [InlineData(4, 4f)]
    [InlineData(30, 9f)]
    public void ScriptedMoveEndsEvenIfPositionIsUnreachable(float x, float seconds)
    {
        Assert.True(Stage.Enter("Room"));
        Stage.Step();
        var ravida = Marker.main.manager;
        Assert.NotNull(ravida);
        var target = new Node("Place") { Position = new Vector3(x, 0, 1) };
        bool isDone = false;
        Marker.main.Lock();
        // The outer coroutine sets the flag only when the inner one has ended. For the position at
        // 30 that happens although the target is never reached, within the longer limit of 9
        // seconds.
        ravida.StartCoroutine(MoveToTarget());
        Stage.Play(seconds);
        Assert.True(isDone);

        IEnumerator<Wait> MoveToTarget()
        {
            yield return ravida.StartCoroutine(ravida.MoveToAndWait(target));
            isDone = true;
        }
    }

    [Fact]
    public void SceneConversationWaitsForRunningConversation()
    {
        // The single scene raises an event with the conversation's own name, so the log tells
        // which one has started.
        TextAsset CreateConversation(string name) => new(name, $"<conversation><scene name='intro' nextScene='end'><triggerEvent name='{name}'/></scene></conversation>");
        BeginConversation();
        EventManager.AddEventListener("first", () => DebugManager.Log("first"));
        EventManager.AddEventListener("second", () => DebugManager.Log("second"));
        DialogManager.main.Conversation(CreateConversation("first"));
        DialogManager.main.StartCoroutine(Conversations.Play(CreateConversation("second")));
        Stage.Play(5);
        // The first conversation is still running after 5 seconds and holds back the second until
        // it is ended below.
        Assert.Equal("first", TakeLog());
        DialogManager.main.DebugEndConversation();
        Stage.Play(5);
        Assert.Equal("second", TakeLog());
    }
}
