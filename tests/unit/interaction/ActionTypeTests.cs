/*
 * Checks how several kinds of action lock and release the player. Each test passes its action to
 * CreateActor, which begins a stage with a manager, a marker and the actor that owns the action;
 * joseph and marker are set there, so it must run before they are used. TriggerAction then starts
 * the action by its symbol "Go" and plays 0.8 s. Results are mostly read from Actor.current and
 * marker.lockCount.
 */
using Clv;
using Tests.State;

namespace Tests.Interaction;

/// <summary>Uses an actor with a single action, which the tests trigger directly.</summary>
public class ActionTypeTests : StoryStage
{
    Actor joseph;
    Marker marker;

    void CreateActor(ActorAction action)
    {
        Begin(addComponents: () =>
        {
            new Node("Manager").Add<ActorManager>();
            marker = new Node("Marker").Add<Marker>();
            var node = new Node("Joseph");
            joseph = node.Add<Actor>();
            node.Add(action);
        });
    }

    void TriggerAction()
    {
        joseph.Trigger("Go");
        Stage.Play(0.8f);
    }

    /// <summary>Waits until the test sets <see cref="ActorAction.playerReady"/>.</summary>
    class CustomLockAction : ActorAction
    {
        public bool isReady;

        public override void Lock()
        {
            // OnActionReady doesn't run while playerReady is false, so the test decides when the
            // action gets past its start.
            playerReady = cameraReady = false;
            LockMarker();
            StartAction();
        }

        public override void OnActionReady() => isReady = true;
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ActionWithCustomLockReleasesPlayer(bool releasedByActor)
    {
        var action = new CustomLockAction { symbol = "Go" };
        CreateActor(action);
        TriggerAction();
        Assert.Equal((false, 1), (action.isReady, marker.lockCount));
        action.playerReady = true;
        Stage.Step();
        Assert.True(action.isReady);
        if (releasedByActor) joseph.Release();
        else action.Release();
        Stage.Play(1);
        Assert.Equal((null, 0), (Actor.current, marker.lockCount));
        // The action must work again.
        TriggerAction();
        Assert.Equal((joseph, 1), (Actor.current, marker.lockCount));
    }

    [Fact]
    public void TriggerOnceActionDisappearsAfterUse()
    {
        CreateActor(new EventAction { symbol = "Go", eventName = "bell", triggerOnce = true });
        int rings = 0;
        EventManager.AddEventListener("bell", () => rings++);
        TriggerAction();
        Stage.Play(1);
        Assert.Empty(joseph.actions);
        // The actor has no action left, so this trigger must not ring the bell again.
        TriggerAction();
        Assert.Equal(1, rings);
    }

    [Fact]
    public void MoveActionSuppressesActorUntilPlayerMoves()
    {
        CreateActor(new MoveAction { symbol = "Go", endpoint = new Node("There") });
        TriggerAction();
        Stage.Play(1);
        // The marker is already free here, but the actor stays suppressed until Lift.
        Assert.Equal((true, 0), (joseph.suppress, marker.lockCount));
        marker.Lift();
        Assert.False(joseph.suppress);
    }

    [Fact]
    public void SetDestinationActionUnlocksPlayerBeforeItEnds()
    {
        CreateActor(new SetDestinationAction { symbol = "Go", destination = new Node("There"), unlockTimeout = 3 });
        TriggerAction();
        Assert.Equal((joseph, 0), (Actor.current, marker.lockCount));
        // Adds a lock that belongs to the test. The end of the action must leave it alone, so the
        // count is still 1 at the end.
        marker.Lock();
        joseph.activeAction.ReleaseImmediate();
        TriggerAction();
        // The timeout of the first action would end during this time.
        Stage.Play(2.5f);
        // About 4.1 s after the first trigger and 3.3 s after the second, the action still runs,
        // so its 3 s can't count from the trigger itself.
        Assert.Equal(joseph, Actor.current);
        Stage.Play(1.5f);
        Assert.Null(Actor.current);
        Assert.Equal(1, marker.lockCount);
    }

    [Fact]
    public void BlockingActionEndsWithItsReleaseEvent()
    {
        CreateActor(new BlockingAction { symbol = "Go", blockingReleaseEvent = "done" });
        TriggerAction();
        Stage.Play(5);
        Assert.Equal(joseph, Actor.current);
        EventManager.TriggerEvent("done");
        Stage.Play(0.1f);
        Assert.Null(Actor.current);
    }
}
