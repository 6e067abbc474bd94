namespace Clv;

/// <summary>A vehicle on the ring road. Its node rotates around the centre of the ring, and the model below it follows the road.</summary>
public abstract class UnderworldVehicle : VexelBehavior
{
    /// <summary>Maximum speed, in degrees on the ring per second.</summary>
    public const float TopSpeed = 20;
    /// <summary>Distance to the point that the model looks at, as a fraction of the ring.</summary>
    const float LookAhead = 0.002777f;

    /// <summary>The model, its part that rotates as the vehicle moves, and the point that the model looks at.</summary>
    public Node truck, truckIcon, lookahead;
    /// <summary>Height of the model above the road.</summary>
    public float iconOffset;
    /// <summary>Degrees that the icon rotates for each degree on the ring.</summary>
    public float spin = 1;

    public int road;
    /// <summary>Angle on the ring in degrees, including revolutions; its delayed copy; and the angle to which the vehicle drives.</summary>
    public float time, timeDelayed, targetTime;
    public float timeVelocity, timeVelocityDelayed;

    public int revolution => UnderworldTunnel.main.GetRevolution(road, time);

    protected override void Start()
    {
        JumpToSymbol(GameStateManager.GetGameVar("underworld-location").stringValue);
        UnderworldTunnel.main.StartAfterTruck();
    }

    protected override void Update() => UpdatePosition();

    /// <summary>Moves the vehicle to another revolution of its road, at the same position on the ring.</summary>
    public virtual void SetRevolution(int r) => ShiftByRevolutions(r - MathF.Floor(time / 360));

    /// <summary>Moves the vehicle by whole revolutions. It keeps its speed and direction.</summary>
    protected void ShiftByRevolutions(float revolutions)
    {
        time += 360 * revolutions;
        timeDelayed += 360 * revolutions;
        targetTime += 360 * revolutions;
    }

    protected virtual void UpdatePosition()
    {
        time = Maths.DampedSpring(time, targetTime, ref timeVelocity, 1, TopSpeed, Clock.Delta);
        timeDelayed = Maths.DampedSpring(timeDelayed, targetTime, ref timeVelocityDelayed, 2, TopSpeed, Clock.Delta);
        var tunnel = UnderworldTunnel.main;
        float fraction = UnderworldTunnel.ToRingFraction(time);
        truck.LocalPosition = tunnel.GetRoadPosition(fraction) + Axis.Up * iconOffset;
        node.Rotation = UnderworldTunnel.GetHeading(time);
        lookahead.LocalPosition = lookahead.LocalPosition with { Z = tunnel.GetRoadPosition(fraction + LookAhead).Z };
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
