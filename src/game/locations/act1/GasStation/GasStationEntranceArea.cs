namespace Clv;

/// <summary>Lights the door for somebody who comes near.</summary>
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
