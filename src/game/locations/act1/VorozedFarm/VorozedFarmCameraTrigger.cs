namespace Clv;

/// <summary>Wherever in it the player stands, the farm's clock shows the same.</summary>
public class VorozedFarmCameraTrigger : VexelBehavior
{
    public float time;

    void OnTriggerStay(Collider other)
    {
        if (other.node.tag == "Player") VorozedFarm.main.SetTime(time);
    }
}
