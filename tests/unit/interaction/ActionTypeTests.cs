using Clv;
using Tests.State;

namespace Tests.Interaction;

/// <summary>Uses an actor with a single action, which a script triggers.</summary>
public class ActionKindTests : StoryStage
{
    Actor joseph;
    Marker marker;

    void Offer(ActorAction action)
    {
        Begin(more: () =>
        {
            new Node("Manager").Add<ActorManager>();
            marker = new Node("Marker").Add<Marker>();
            var node = new Node("Joseph");
            joseph = node.Add<Actor>();
            node.Add(action);
        });
    }

    void Ask()
    {
        joseph.Trigger("Go");
        Stage.Play(0.8f);
    }

    /// <summary>Waits for something other than the player's movement.</summary>
    class Ride : ActorAction
    {
        public bool works;

        public override void Lock()
        {
            playerReady = cameraReady = false;
            LockMarker();
            StartAction();
        }

        public override void OnActionReady() => works = true;
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AnActionMayTakeThePlayerInItsOwnWay(bool endedByItsActor)
    {
        var ride = new Ride { symbol = "Go" };
        Offer(ride);
        Ask();
        Assert.Equal((false, 1), (ride.works, marker.lockCount));
        ride.playerReady = true;
        Stage.Step();
        Assert.True(ride.works);
        if (endedByItsActor) joseph.Release();
        else ride.Release();
        Stage.Play(1);
        Assert.Equal((null, 0), (Actor.current, marker.lockCount));
        // The action must work again.
        Ask();
        Assert.Equal((joseph, 1), (Actor.current, marker.lockCount));
    }

    [Fact]
    public void AnEventMayComeOnlyOnce()
    {
        Offer(new EventAction { symbol = "Go", eventName = "bell", triggerOnce = true });
        int rings = 0;
        EventManager.AddEventListener("bell", () => rings++);
        Ask();
        Stage.Play(1);
        Assert.Empty(joseph.actions);
        Ask();
        Assert.Equal(1, rings);
    }

    [Fact]
    public void WhoIsSentAwayIsOfferedNothingUntilHeWalksOn()
    {
        Offer(new MoveAction { symbol = "Go", endpoint = new Node("There") });
        Ask();
        Stage.Play(1);
        Assert.Equal((true, 0), (joseph.suppress, marker.lockCount));
        marker.Lift();
        Assert.False(joseph.suppress);
    }

    [Fact]
    public void ThePlayerWalksFreelyWhileTheActorIsStillBusy()
    {
        Offer(new SetDestinationAction { symbol = "Go", destination = new Node("There"), unlockTimeout = 3 });
        Ask();
        Assert.Equal((joseph, 0), (Actor.current, marker.lockCount));
        marker.Lock();
        joseph.activeAction.ReleaseImmediate();
        Ask();
        // The timeout of the first action would be over by now.
        Stage.Play(2.5f);
        Assert.Equal(joseph, Actor.current);
        Stage.Play(1.5f);
        Assert.Null(Actor.current);
        Assert.Equal(1, marker.lockCount);
    }

    [Fact]
    public void AScriptedActionEndsWithItsEvent()
    {
        Offer(new BlockingAction { symbol = "Go", blockingReleaseEvent = "done" });
        Ask();
        Stage.Play(5);
        Assert.Equal(joseph, Actor.current);
        EventManager.TriggerEvent("done");
        Stage.Play(0.1f);
        Assert.Null(Actor.current);
    }
}
