namespace Clv;

/// <summary>An actor, and the times at which it becomes available and unavailable, in seconds on the sequence's timer. With a negative end, it stays available.</summary>
public class DavivurMineRavidaEndingActorTimer
{
    public Actor actor;
    public float startTime, endTime;
}

/// <summary>Makes one actor after another available while Ravida is alone in the mine. The timer stops during actions, and while the light is off.</summary>
public class DavivurMineRavidaEndingSequence : VexelBehavior
{
    public Actor exitActor;
    public List<DavivurMineRavidaEndingActorTimer> actorTimerList = [];
    public float timer;
    public bool running;

    protected override void Start()
    {
        EventManager.AddEventListener("actor-lock", () => running = false);
        EventManager.AddEventListener("actor-release", () => running = true);
        EventManager.AddEventListener("tram-light-on", () => running = true);
        EventManager.AddEventListener("tram-light-off", () => running = false);
        enabled = false;
        foreach (var entry in actorTimerList)
            if (entry.actor != exitActor) entry.actor.node.IsActive = false;
    }

    public void Run()
    {
        enabled = running = true;
        foreach (var entry in actorTimerList)
        {
            entry.actor.node.IsActive = true;
            entry.actor.suppress = true;
        }
    }

    protected override void Update()
    {
        if (running) timer += Clock.Delta;
        foreach (var entry in actorTimerList)
            entry.actor.suppress = timer < entry.startTime || entry.endTime >= 0 && timer > entry.endTime;
    }
}
