namespace Clv;

/// <summary>Lets the player also press obstacles (layer 14).</summary>
public class StorageNavigation : VexelBehavior
{
    const int TriggerLayer = 2, PlatformGroundLayer = 13;

    protected override void Start() => Pointer.mask = ~(1 << TriggerLayer | 1 << PlatformGroundLayer);
}
