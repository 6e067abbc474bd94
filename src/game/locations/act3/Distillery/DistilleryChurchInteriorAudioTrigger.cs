namespace Clv;

/// <summary>Fades out the footsteps of characters outside while the player character is in the church.</summary>
public class DistilleryChurchInteriorAudioTrigger : VexelBehavior
{
    const string FootstepsTag = "outside-footsteps";

    void OnTriggerEnter(Collider other)
    {
        if (other.node.tag == "Player") AudioManager.FadeOutTag(FootstepsTag, 2);
    }

    void OnTriggerExit(Collider other)
    {
        if (other.node.tag == "Player") AudioManager.FadeInTag(FootstepsTag, 1);
    }
}
