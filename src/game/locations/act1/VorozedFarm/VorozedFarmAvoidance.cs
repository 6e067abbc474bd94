namespace Clv;

/// <summary>In narrow places, characters do not avoid each other.</summary>
public class VorozedFarmAvoidance : VexelBehavior
{
    void OnTriggerEnter(Collider other) => SetAvoidance(other, false);
    void OnTriggerExit(Collider other) => SetAvoidance(other, true);

    static void SetAvoidance(Collider other, bool on)
    {
        if (other.node.Get<NavAgent>() is { } agent) agent.avoidsOthers = on;
    }
}
