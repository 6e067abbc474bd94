namespace Clv;

/// <summary>Turns off avoidance for characters in this volume, because it is too narrow for them to pass each other.</summary>
public class VorozedFarmAvoidance : VexelBehavior
{
    void OnTriggerEnter(Collider other) => SetAvoidance(other, false);
    void OnTriggerExit(Collider other) => SetAvoidance(other, true);

    static void SetAvoidance(Collider other, bool isOn)
    {
        if (other.node.Get<NavAgent>() is { } agent) agent.avoidsOthers = isOn;
    }
}
