namespace Clv;

/// <summary>The road. Until the tour is completed, the player character has to stay near the shuttle there.</summary>
public class DistilleryShuttleArea : VexelBehavior
{
    void OnTriggerStay(Collider other)
    {
        if (other.node == DistilleryShuttle.main.node && GameStateManager.CheckCondition("!distillery-tour-completed", true)) DistilleryShuttle.main.shuttleOnlyArea = true;
    }
}
