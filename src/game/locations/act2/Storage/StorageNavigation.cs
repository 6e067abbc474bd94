namespace Clv;

/// <summary>Things that others walk around can be tapped here.</summary>
public class StorageNavigation : VexelBehavior
{
    const int Senses = 2, MovingFloors = 13;

    protected override void Start() => Pointer.mask = ~(1 << Senses | 1 << MovingFloors);
}
