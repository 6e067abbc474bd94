namespace Clv;

/// <summary>Drifts past once, when it is told to.</summary>
public class RestaurantPontoon : VexelBehavior
{
    const float OutOfSight = 100;

    /// <summary>Metres to each side of its place.</summary>
    public float extent = 30;
    /// <summary>Of the whole way, a second.</summary>
    public float speed = 0.02f;
    public bool drifting;
    public float driftTime;
    public Vector3 initialPosition;

    protected override void Start()
    {
        initialPosition = node.Position;
        node.Translate(-Axis.Right * OutOfSight);
    }

    public void Enter() => (driftTime, drifting) = (0, true);

    protected override void Update()
    {
        if (!drifting) return;
        driftTime = Motion.MoveTowards(driftTime, 1, speed * Clock.Delta);
        node.Position = initialPosition with { X = initialPosition.X - extent + 2 * extent * Math.Clamp(driftTime, 0, 1) };
    }
}
