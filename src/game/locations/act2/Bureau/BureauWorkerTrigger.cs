namespace Clv;

/// <summary>Who stays too long near these people is looked at by all of them, until he goes.</summary>
public class BureauWorkerTrigger : VexelBehavior
{
    /// <summary>Seconds until it is too long.</summary>
    public float timeout = 10;
    public BureauWorker[] workers = [];
    public string watchEvent = "", unwatchEvent = "";
    public float visitTime;
    public bool watchInitiated;
    public CharacterManager visitor;
    /// <summary>Nobody begins to look.</summary>
    public bool suppress;

    protected override void Update()
    {
        if (visitor.Exists())
        {
            visitTime += Clock.Delta;
            if (visitTime < timeout || watchInitiated || suppress) return;
            watchInitiated = true;
            Tell(worker => worker.Watch(visitor.focus), watchEvent);
            return;
        }
        visitTime = 0;
        if (!watchInitiated) return;
        watchInitiated = false;
        Tell(worker => worker.Unwatch(), unwatchEvent);
    }

    void Tell(Action<BureauWorker> what, string eventName)
    {
        foreach (var worker in workers)
            if (worker.Exists() && !worker.manual) what(worker);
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
