namespace Clv;

public class PoiTarget
{
    public Node transform;
    public float weight;
}

/// <summary>Something to look at that wanders: what there is to see on a river, now here, now there.</summary>
public class FloatingGasStationDynamicPoi : VexelBehavior
{
    public PoiTarget[] targets = [];
    /// <summary>Least and most seconds at one thing.</summary>
    public Vector2 idleRange = new(4, 10);
    /// <summary>Metres a second.</summary>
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
