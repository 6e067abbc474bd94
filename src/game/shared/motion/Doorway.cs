namespace Clv;

/// <summary>Opens its door for characters whose path leads through it, and closes it behind them. The node's forward axis points into the house.</summary>
public class Doorway : VexelBehavior
{
    /// <summary>Characters closer to the doorway than this keep the door open. In metres.</summary>
    const float Sill = 0.6f;

    Switchable door;
    bool wanted, open;

    protected override void Create() => door = Get<Switchable>();

    protected override void PhysicsStep() => wanted = false;

    void OnTriggerStay(Collider other) => wanted |= other.node.Get<NavAgent>() is { } who && Passes(who);

    bool Passes(NavAgent who)
    {
        float here = Depth(who.node.Position), there = Depth(who.destination);
        return MathF.Abs(here) < Sill || here < 0 != there < 0;
    }

    float Depth(Vector3 place) => node.PointToLocal(place).Z;

    protected override void Update()
    {
        if (wanted == open) return;
        open = wanted;
        if (open) door.On();
        else door.Off();
    }
}
