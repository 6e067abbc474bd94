/*
 * While the player character stays in the volume, the trigger callback keeps setting one of two
 * flags on DistilleryStaging, picked by isOutside, whereas entering and leaving are reported only
 * by a volume with isOutside false.
 */
namespace Clv;

/// <summary>Tells <see cref="DistilleryStaging"/> whether the player character is in the church or outside.</summary>
public class DistilleryChurchVolume : VexelBehavior
{
    public bool isOutside;

    void OnTriggerStay(Collider other)
    {
        if (other.node.tag != "Player") return;
        if (isOutside) DistilleryStaging.main.havePlayerOutside = true;
        else DistilleryStaging.main.havePlayerInChurch = true;
    }

    void OnTriggerEnter(Collider other)
    {
        if (other.node.tag == "Player" && !isOutside) DistilleryStaging.main.OnChurchEnter();
    }

    void OnTriggerExit(Collider other)
    {
        if (other.node.tag == "Player" && !isOutside) DistilleryStaging.main.OnChurchExit();
    }
}
