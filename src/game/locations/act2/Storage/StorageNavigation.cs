namespace Clv;

/// <summary>Lets the player tap on objects that are obstacles for others.</summary>
public class StorageNavigation : VexelBehavior
{
    const int Senses = 2, MovingFloors = 13;

    protected override void Start() => Pointer.mask = ~(1 << Senses | 1 << MovingFloors);
}
