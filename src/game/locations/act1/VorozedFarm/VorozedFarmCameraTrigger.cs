namespace Clv;

/// <summary>Sets the farm's clock to the same time wherever the player character is in this volume.</summary>
public class VorozedFarmCameraTrigger : VexelBehavior
{
    public float time;

    void OnTriggerStay(Collider other)
    {
        if (other.node.tag == "Player") VorozedFarm.main.SetTime(time);
    }
}
