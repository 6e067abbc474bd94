namespace Clv;

/// <summary>Can make the shuttle reverse rather than turn round while it is in this volume.</summary>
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
