/*
 * Checks that an action with a conversation starts it, waits for its end and gives the player back
 * even if something fails on the way. The constructor replaces the static conversation factory
 * before the stage begins, so that FakeConversation logs what would be shown, and Dispose puts the
 * old factory back. The player and the actor are both at the default position. Tests trigger
 * "Talk", let the stage play and then check the log, Actor.current or the dialog state.
 */
using Clv;
using Tests.Dialog;

namespace Tests.Interaction;

public class DialogActionTests : ConversationStage
{
    readonly Func<bool, BaseConversation> originalFactory = DialogManager.ConversationFactory;
    Actor actor;
    DialogAction talk;

    public DialogActionTests()
    {
        DialogManager.ConversationFactory = _ => new FakeConversation();
        FakeConversation.Log.Clear();
        BeginConversation(addComponents: () =>
        {
            new Node("Actors").Add<ActorManager>();
            var joseph = new Node("Joseph");
            joseph.Add(new BoxCollider { trigger = true });
            var player = new Node("Player") { tag = "Player" };
            player.Add<BoxCollider>();
            player.Add<RigidBody>();
            actor = joseph.Add<Actor>();
            talk = (DialogAction)joseph.Add(new DialogAction { symbol = "Talk" });
        });
        talk.conversation = CreateConversation("Evening.");
        Stage.Step();
    }

    public override void Dispose()
    {
        DialogManager.ConversationFactory = originalFactory;
        base.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>
    /// The only scene leads to "end", so the conversation is over after this one line.
    /// </summary>
    static TextAsset CreateConversation(string line) => new("Test", $"<conversation><scene name=\"intro\" nextScene=\"end\"><line>{line}</line></scene></conversation>");

    [Fact]
    public void ConversationStartsWhenPlayerIsReadyAndEndsAction()
    {
        actor.Trigger("Talk");
        Stage.Play(0.4f);
        // The action has been triggered, but the conversation must wait until the player is ready.
        Assert.Equal("", FakeConversation.TakeLog());
        Stage.Play(2);
        Assert.Equal("begins; opens; Evening. > End; end: " + DialogManager.DEFAULT_END_BUTTON_TEXT + "; closes", FakeConversation.TakeLog());
        Assert.Null(Actor.current);
    }

    [Theory]
    [InlineData("damaged")]
    [InlineData("refused")]
    [InlineData("left")]
    public void ConversationThatCannotStartReleasesPlayer(string reason)
    {
        if (reason == "damaged") talk.conversation = new TextAsset("Test", "<conversation><scene>");
        // Another conversation is already running when the action wants to start its own.
        if (reason == "refused") DialogManager.main.Conversation(CreateConversation("Hush!"));
        actor.Trigger("Talk");
        Stage.Step();
        // One step after the trigger, the action is under way but its conversation hasn't begun.
        if (reason == "left") actor.enabled = false;
        Stage.Play(3);
        // Drops the messages that name the actor; others stay in the list.
        errors.RemoveAll(e => e.Contains("Joseph"));
        Assert.Null(Actor.current);
        Assert.False(DialogManager.main.dialogRunning);
    }

    [Fact]
    public void FailingListenersStopNeitherConversationNorSave()
    {
        foreach (string name in (string[])["actor-lock", "refresh-actors", "gamevar-changed", "start-conversation", "line-shown", "end-conversation", "actor-release", "pre-save"])
        {
            // Before the action's own listener, which is then not called.
            if (!EventManager.main.registeredEventCallbacks.TryGetValue(name, out var callbacks)) EventManager.main.registeredEventCallbacks[name] = callbacks = [];
            // At index 0, it runs before the listeners that are already registered for this event.
            callbacks.Insert(0, new EventCallback { callback = () => throw new InvalidOperationException("jammed") });
        }
        bool hasHeardNext = false;
        EventManager.AddEventListener("next", () => hasHeardNext = true);
        // The line names two events. The first one throws, and "next" must still be triggered.
        talk.conversation = new TextAsset("Test", "<c><scene name='intro' nextScene='end'><line event='line-shown,next'>Evening.</line></scene></c>");
        actor.Trigger("Talk");
        Stage.Play(3);
        Assert.Contains("Evening.", FakeConversation.TakeLog());
        Assert.True(hasHeardNext);
        Assert.Null(Actor.current);
        Assert.True(GameStateManager.Save());
        Assert.NotEmpty(errors);
        // Drops just the messages about the exceptions thrown above, so an unrelated error stays
        // in the list.
        errors.RemoveAll(error => error.StartsWith("Event \"") && error.Contains("jammed"));
    }
}
