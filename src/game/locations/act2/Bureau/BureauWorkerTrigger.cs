namespace Clv;

/// <summary>Makes a group of workers watch the player character who has stayed in this volume for too long.</summary>
public class BureauWorkerTrigger : VexelBehavior
{
    /// <summary>Seconds in the volume before the workers start to watch.</summary>
    public float timeout = 10;
    public BureauWorker[] workers = [];
    public string watchEvent = "", unwatchEvent = "";
    public float visitTime;
    public bool watchInitiated;
    public CharacterManager visitor;
    /// <summary>Keeps the workers from starting to watch.</summary>
    public bool suppress;

    protected override void Update()
    {
        if (visitor.Exists())
        {
            visitTime += Clock.Delta;
            if (visitTime < timeout || watchInitiated || suppress) return;
            watchInitiated = true;
            NotifyWorkers(worker => worker.Watch(visitor.focus), watchEvent);
            return;
        }
        visitTime = 0;
        if (!watchInitiated) return;
        watchInitiated = false;
        NotifyWorkers(worker => worker.Unwatch(), unwatchEvent);
    }

    void NotifyWorkers(Action<BureauWorker> action, string eventName)
    {
        foreach (var worker in workers)
            if (worker.Exists() && !worker.manual) action(worker);
        if (eventName != "") EventManager.TriggerEvent(eventName);
    }

    void OnTriggerEnter(Collider other)
    {
        if (other.node.tag == "Player") visitor = other.node.Get<CharacterManager>();
    }

    void OnTriggerExit(Collider other)
    {
        if (other.node.tag == "Player") visitor = null;
    }
}
