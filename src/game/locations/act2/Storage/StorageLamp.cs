namespace Clv;

/// <summary>Whatever shines goes out with its row, and comes on again with all others.</summary>
public class StorageLamp : VexelBehavior
{
    /// <summary>This node unless another is named.</summary>
    public Node lamp;
    /// <summary>Has a battery, and outlasts the rows.</summary>
    public bool last;

    protected override void Start()
    {
        lamp ??= node;
        EventManager.AddEventListener("switch-off-single-light", Follow);
        EventManager.AddEventListener("lights-on", Follow);
    }

    void Follow() => lamp.Active = StorageLighting.Burns(last ? -30 : lamp.Position.Z);
}
