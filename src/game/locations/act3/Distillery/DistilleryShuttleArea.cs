namespace Clv;

/// <summary>While the shuttle is in this volume, the player character has to stay near it, until the tour is completed.</summary>
public class DistilleryShuttleArea : VexelBehavior
{
    void OnTriggerStay(Collider other)
    {
        if (other.node == DistilleryShuttle.main.node && GameStateManager.CheckCondition("!distillery-tour-completed", true)) DistilleryShuttle.main.shuttleOnlyArea = true;
    }
}
