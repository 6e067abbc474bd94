namespace Clv;

/// <summary>Knows all actors of the scene, keeps walkers apart, and helps when the player cannot get into place.</summary>
[Order(-50)]
public class ActorManager : VexelBehavior
{
    const float Spacing = 0.1f;

    public static ActorManager main;

    /// <summary>Walkers may stand in one place.</summary>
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
        ActorAction.movePlayerTo = null;
        if (!allowAgentOverlap) crowd = Stage.All<NavAgent>().FindAll(a => a.avoidsOthers);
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

    /// <summary>The story has changed: everybody looks again at what to offer.</summary>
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

    /// <summary>All is well with that action; with another one it may not be.</summary>
    public void DontPanic(ActorAction a)
    {
        if (panicAction != a) return;
        panicAction = null;
        panicTimer = 0;
        DebugManager.Log("Don't panic.", DebugMask.Interaction);
    }

    /// <summary>The nearest place to a goal where the agent does not stand in another one.</summary>
    public Vector3 UncrowdedDestination(NavAgent agent, Vector3 target, float spacing)
    {
        if (spacing < 0) spacing = Spacing;
        foreach (var other in crowd)
        {
            if (other == agent || !other.Exists() || !other.avoidsOthers) continue;
            var place = other.node.Position;
            var away = target - place;
            float room = other.radius + agent.radius;
            if (away.Length() >= room) continue;
            if (away == default) away = agent.node.Position - place;
            target = place + away.Normalized() * (room + spacing);
        }
        return target;
    }
}
