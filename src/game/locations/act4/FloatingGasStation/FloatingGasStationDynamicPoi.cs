namespace Clv;

public class PoiTarget
{
    public Node transform;
    public float weight;
}

/// <summary>A point of interest that moves between several targets, chosen at random by weight.</summary>
public class FloatingGasStationDynamicPoi : VexelBehavior
{
    public PoiTarget[] targets = [];
    /// <summary>Shortest and longest time until it chooses a target again, in seconds.</summary>
    public Vector2 idleRange = new(4, 10);
    /// <summary>In metres per second.</summary>
    public float moveSpeed = 5;

    public Node selected;
    public float idleTimeout;
    public Dictionary<Node, float> targetLookup;

    protected override void Create() => targetLookup = targets.ToDictionary(target => target.transform, target => target.weight);

    protected override void Update()
    {
        if (targetLookup.Count == 0) return;
        idleTimeout = Motion.MoveTowards(idleTimeout, 0, Clock.Delta);
        if (idleTimeout == 0)
        {
            idleTimeout = SharedRandom.Range(idleRange.X, idleRange.Y);
            selected = WeightedRandom.Select(targetLookup);
        }
        node.Position = Motion.MoveTowards(node.Position, selected.Position, moveSpeed * Clock.Delta);
    }
}
