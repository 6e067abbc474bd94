namespace Clv;

/// <summary>Lights up the entrance while the player character is near.</summary>
public class GasStationEntranceArea : VexelBehavior
{
    void OnTriggerEnter(Collider other)
    {
        if (other.node.tag == "Player") GasStation.main.EntranceGlowOn();
    }

    void OnTriggerExit(Collider other)
    {
        if (other.node.tag == "Player") GasStation.main.EntranceGlowOff();
    }
}
