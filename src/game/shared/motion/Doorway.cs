namespace Clv;

/// <summary>Opens its door for characters whose destination is on its other side, and closes it behind them. The node's forward axis points through the doorway.</summary>
public class Doorway : VexelBehavior
{
    /// <summary>Characters closer to the doorway than this keep the door open. In metres.</summary>
    const float KeepOpenDistance = 0.6f;

    Switchable door;
    bool isRequested, isOpen;

    protected override void Create() => door = Get<Switchable>();

    protected override void PhysicsStep() => isRequested = false;

    void OnTriggerStay(Collider other) => isRequested |= other.node.Get<NavAgent>() is { } agent && PassesThrough(agent);

    bool PassesThrough(NavAgent agent)
    {
        float agentDepth = GetDepth(agent.node.Position), destinationDepth = GetDepth(agent.destination);
        return MathF.Abs(agentDepth) < KeepOpenDistance || agentDepth < 0 != destinationDepth < 0;
    }

    float GetDepth(Vector3 position) => node.PointToLocal(position).Z;

    protected override void Update()
    {
        if (isRequested == isOpen) return;
        isOpen = isRequested;
        if (isOpen) door.On();
        else door.Off();
    }
}
