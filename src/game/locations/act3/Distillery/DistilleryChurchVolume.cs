namespace Clv;

/// <summary>Tells <see cref="DistilleryStaging"/> whether the player is in the church or outside.</summary>
public class DistilleryChurchVolume : VexelBehavior
{
    public bool outside;

    void OnTriggerStay(Collider other)
    {
        if (other.node.tag != "Player") return;
        if (outside) DistilleryStaging.main.havePlayerOutside = true;
        else DistilleryStaging.main.havePlayerInChurch = true;
    }

    void OnTriggerEnter(Collider other)
    {
        if (other.node.tag == "Player" && !outside) DistilleryStaging.main.OnChurchEnter();
    }

    void OnTriggerExit(Collider other)
    {
        if (other.node.tag == "Player" && !outside) DistilleryStaging.main.OnChurchExit();
    }
}
