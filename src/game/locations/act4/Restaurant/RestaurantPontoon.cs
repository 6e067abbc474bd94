namespace Clv;

/// <summary>Lets an object on the river drift past once, on command.</summary>
public class RestaurantPontoon : VexelBehavior
{
    /// <summary>Metres to the side at which the pontoon waits.</summary>
    const float HiddenDistance = 100;

    /// <summary>Distance to each side of its initial position, in metres.</summary>
    public float extent = 30;
    /// <summary>Fraction of the path per second.</summary>
    public float speed = 0.02f;
    public bool drifting;
    public float driftTime;
    public Vector3 initialPosition;

    protected override void Start()
    {
        initialPosition = node.Position;
        node.Translate(-Axis.Right * HiddenDistance);
    }

    public void Enter() => (driftTime, drifting) = (0, true);

    protected override void Update()
    {
        if (!drifting) return;
        driftTime = Motion.MoveTowards(driftTime, 1, speed * Clock.Delta);
        node.Position = initialPosition with { X = initialPosition.X - extent + 2 * extent * Math.Clamp(driftTime, 0, 1) };
    }
}
