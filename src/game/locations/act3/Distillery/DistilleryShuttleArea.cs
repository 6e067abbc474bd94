namespace Clv;

/// <summary>Ground for wheels: until the tour is over, nobody walks further from the cart than one can call.</summary>
public class DistilleryShuttleArea : VexelBehavior
{
    void OnTriggerStay(Collider other)
    {
        if (other.node == DistilleryShuttle.main.node && GameStateManager.CheckCondition("!distillery-tour-completed", true)) DistilleryShuttle.main.shuttleOnlyArea = true;
    }
}
