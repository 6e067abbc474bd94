namespace Clv;

/// <summary>A lamp that goes out with the row of lights at its depth, and comes on with all of them.</summary>
public class StorageLamp : VexelBehavior
{
    /// <summary>The lamp. By default this node.</summary>
    public Node lamp;
    /// <summary>Whether the lamp has a battery and goes out after all rows.</summary>
    public bool hasBattery;

    protected override void Start()
    {
        lamp ??= node;
        EventManager.AddEventListener("switch-off-single-light", UpdateLamp);
        EventManager.AddEventListener("lights-on", UpdateLamp);
    }

    void UpdateLamp() => lamp.IsActive = StorageLighting.IsOn(hasBattery ? -30 : lamp.Position.Z);
}
