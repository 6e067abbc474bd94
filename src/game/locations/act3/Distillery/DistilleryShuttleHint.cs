namespace Clv;

/// <summary>In here the cart rather backs up than turns round.</summary>
public class DistilleryShuttleHint : VexelBehavior
{
    public bool forceReverse, haveShuttle;

    void OnTriggerStay(Collider other) => haveShuttle |= other.node.name == "DistilleryShuttle";

    protected override void PhysicsStep()
    {
        var cart = DistilleryShuttle.main;
        if (haveShuttle) (cart.hint, cart.forceReverse) = (this, forceReverse);
        else if (cart.hint == this) (cart.hint, cart.forceReverse) = (null, false);
        haveShuttle = false;
    }
}
