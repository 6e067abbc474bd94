namespace Clv;

/// <summary>Knows all actors of the scene, keeps walkers apart, and helps when somebody cannot get into place.</summary>
[Order(-50)]
public class ActorManager : VexelBehavior
{
    public static ActorManager main;

    public bool allowAgentOverlap;
    public List<NavAgent> crowd = [];
    public List<Actor> actors = [];
    public bool markRefresh, panicTimerActive;
    public float panicTimer;
    public ActorAction panicAction;

    public void AddActor(Actor actor) { }
    public void RemoveActor(Actor actor) { }
    public void Refresh() => markRefresh = true;
    public void GetReadyToPanic(ActorAction a, float timeout) { }
    public void DontPanic() { }
    public Vector3 UncrowdedDestination(NavAgent agent, Vector3 target, float spacing) => target;
}
