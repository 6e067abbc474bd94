namespace Clv;

/// <summary>Sends "CascadeUpdate" and "CascadeLateUpdate" through a graph of nodes, so that each node acts after those it depends on.</summary>
public class Cascade : VexelBehavior
{
    /// <summary>The cascades that this one waits for.</summary>
    public List<Cascade> incoming = [];
    public readonly List<Cascade> outgoing = [];
    int readyCount;

    protected override void Start()
    {
        foreach (var predecessor in incoming) predecessor.outgoing.Add(this);
    }

    public void Add(Cascade c)
    {
        incoming.Add(c);
        c.outgoing.Add(this);
    }

    public void Remove(Cascade c)
    {
        incoming.Remove(c);
        c.outgoing.Remove(this);
    }

    protected override void Update()
    {
        if (incoming.Count == 0) Dispatch("CascadeUpdate");
    }

    protected override void LateUpdate()
    {
        if (incoming.Count == 0) Dispatch("CascadeLateUpdate");
    }

    public void Dispatch(string message)
    {
        if (++readyCount < incoming.Count) return;
        node.Send(message);
        for (int i = 0; i < outgoing.Count; i++) outgoing[i].Dispatch(message);
        readyCount = 0;
    }

    protected override void OnDestroyed()
    {
        foreach (var predecessor in incoming) predecessor.outgoing.Remove(this);
        foreach (var successor in outgoing) successor.incoming.Remove(this);
        incoming.Clear();
        outgoing.Clear();
    }
}
