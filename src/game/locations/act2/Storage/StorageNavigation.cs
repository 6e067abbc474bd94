namespace Clv;

/// <summary>Lets the player tap on objects that are obstacles for others.</summary>
public class StorageNavigation : VexelBehavior
{
    const int TriggerLayer = 2, MovingGroundLayer = 13;

    protected override void Start() => Pointer.mask = ~(1 << TriggerLayer | 1 << MovingGroundLayer);
}
