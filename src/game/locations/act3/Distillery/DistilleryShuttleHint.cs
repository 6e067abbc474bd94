namespace Clv;

/// <summary>Can make the shuttle reverse rather than turn round while it is in this volume.</summary>
public class DistilleryShuttleHint : VexelBehavior
{
    public bool forceReverse, haveShuttle;

    void OnTriggerStay(Collider other) => haveShuttle |= other.node.name == "DistilleryShuttle";

    protected override void PhysicsStep()
    {
        var shuttle = DistilleryShuttle.main;
        if (haveShuttle) (shuttle.hint, shuttle.forceReverse) = (this, forceReverse);
        else if (shuttle.hint == this) (shuttle.hint, shuttle.forceReverse) = (null, false);
        haveShuttle = false;
    }
}
