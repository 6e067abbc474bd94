namespace Clv;

/// <summary>Rides the ring: its node turns around the middle, and the model on it keeps to the road.</summary>
public abstract class UnderworldVehicle : VexelBehavior
{
    /// <summary>Degrees of the ring in a second.</summary>
    public const float TopSpeed = 20;
    /// <summary>How far ahead of itself it looks, in shares of the ring.</summary>
    const float LookAhead = 0.002777f;

    /// <summary>The model, what of it turns as it rolls, and the point that it looks at.</summary>
    public Node truck, truckIcon, lookahead;
    /// <summary>Height above the road.</summary>
    public float iconOffset;
    /// <summary>Degrees that the icon turns for each degree of the ring.</summary>
    public float spin = 1;

    public int road;
    /// <summary>The angle on the ring, rounds included; a slower copy; and where it drives to.</summary>
    public float time, timeDelayed, targetTime;
    public float timeVelocity, timeVelocityDelayed;

    public int revolution => UnderworldTunnel.main.RevolutionOf(road, time);

    protected override void Start()
    {
        JumpToSymbol(GameStateManager.GetGameVar("underworld-location").stringValue);
        UnderworldTunnel.main.StartAfterTruck();
    }

    protected override void Update() => UpdatePosition();

    /// <summary>The same place of the ring on another of the road's rounds.</summary>
    public virtual void SetRevolution(int r) => Shift(r - MathF.Floor(time / 360));

    /// <summary>By whole turns, so that it still drives the way that it was driving.</summary>
    protected void Shift(float turns)
    {
        time += 360 * turns;
        timeDelayed += 360 * turns;
        targetTime += 360 * turns;
    }

    protected virtual void UpdatePosition()
    {
        time = Maths.DampedSpring(time, targetTime, ref timeVelocity, 1, TopSpeed, Clock.Delta);
        timeDelayed = Maths.DampedSpring(timeDelayed, targetTime, ref timeVelocityDelayed, 2, TopSpeed, Clock.Delta);
        var tunnel = UnderworldTunnel.main;
        float share = UnderworldTunnel.ToFraction(time);
        truck.LocalPosition = tunnel.RoadAt(share) + Axis.Up * iconOffset;
        node.Rotation = UnderworldTunnel.Heading(time);
        lookahead.LocalPosition = lookahead.LocalPosition with { Z = tunnel.RoadAt(share + LookAhead).Z };
        truck.LookAt(lookahead.Position);
        truck.Forward = (truck.Forward with { Y = 0 }).Normalized();
        truckIcon.LocalEuler = new Vector3(time * spin, 0, 0);
    }

    public virtual void JumpToLocation(int r, float t)
    {
        road = r;
        time = timeDelayed = targetTime = t;
        timeVelocity = timeVelocityDelayed = 0;
    }

    public virtual void JumpToSymbol(UnderworldSymbol symbol)
    {
        if (symbol.Exists()) JumpToLocation(symbol.road, symbol.time);
    }

    public virtual void JumpToSymbol(int r, string name) => JumpToSymbol(UnderworldSymbol.Find(r, name));
    public virtual void JumpToSymbol(string name) => JumpToSymbol(UnderworldSymbol.All.Find(s => s.name == name));
}
