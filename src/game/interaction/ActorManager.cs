namespace Clv;

/// <summary>Manages the actors of the scene, keeps characters apart, and helps if the player character cannot get into place for an action.</summary>
[Order(-50)]
public class ActorManager : VexelBehavior
{
    /// <summary>Default space between two characters, in metres.</summary>
    const float Spacing = 0.1f;

    public static ActorManager main;

    /// <summary>Characters may stand at the same position.</summary>
    public bool allowAgentOverlap;
    public List<NavAgent> crowd = [];
    public List<Actor> actors = [];
    public bool markRefresh;
    bool wasBusy;

    ActorAction panicAction;
    float panicTimer;

    protected override void Create()
    {
        main = this;
        Actor.last = Actor.current = null;
        Actor.suppressAll = false;
        Actor.markerTag = "Marker";
        Actor.playerTag = "Player";
        ActorAction.MovePlayerTo = null;
        if (!allowAgentOverlap) crowd = Stage.FindAll<NavAgent>().FindAll(a => a.avoidsOthers);
    }

    protected override void Start()
    {
        if (EventManager.main.Exists()) EventManager.AddEventListener("refresh-actors", Refresh);
    }

    public void AddActor(Actor actor)
    {
        if (!actors.Contains(actor)) actors.Add(actor);
    }

    public void RemoveActor(Actor actor) => actors.Remove(actor);

    /// <summary>Makes all actors update their available actions, for example after a change of the story.</summary>
    public void Refresh() => markRefresh = true;

    protected override void Update()
    {
        if (markRefresh)
            foreach (var actor in actors) actor.markRefresh = true;
        markRefresh = false;
        bool isBusy = Actor.current.Exists() || DialogManager.main.OrNull()?.dialogRunning == true;
        if (isBusy && !wasBusy) Selectable.ResetChoice();
        wasBusy = isBusy;
        if (panicAction == null) return;
        panicTimer = MathF.Max(0, panicTimer - Clock.Delta);
        if (panicTimer == 0 && !GameStateManager.paused) panicAction.Panic();
    }

    public void GetReadyToPanic(ActorAction a, float timeout)
    {
        panicAction = a;
        panicTimer = timeout;
        DebugManager.Log(() => $"Ready to panic in {Maths.ToStringInvariant(timeout)} seconds.", DebugMask.Interaction);
    }

    /// <summary>Cancels the timeout, if it belongs to this action.</summary>
    public void DontPanic(ActorAction a)
    {
        if (panicAction != a) return;
        panicAction = null;
        panicTimer = 0;
        DebugManager.Log("Don't panic.", DebugMask.Interaction);
    }

    /// <summary>Returns the target, moved away from each other agent that would overlap with this one there.</summary>
    public Vector3 UncrowdedDestination(NavAgent agent, Vector3 target, float spacing)
    {
        if (spacing < 0) spacing = Spacing;
        foreach (var other in crowd)
        {
            if (other == agent || !other.Exists() || !other.avoidsOthers) continue;
            var otherPosition = other.node.Position;
            var offset = target - otherPosition;
            float minDistance = other.radius + agent.radius;
            if (offset.Length() >= minDistance) continue;
            if (offset == default) offset = agent.node.Position - otherPosition;
            target = otherPosition + offset.Normalized() * (minDistance + spacing);
        }
        return target;
    }
}
