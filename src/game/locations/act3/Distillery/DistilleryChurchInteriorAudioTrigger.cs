namespace Clv;

/// <summary>Who is in the church does not hear who walks about outside.</summary>
public class DistilleryChurchInteriorAudioTrigger : VexelBehavior
{
    const string Steps = "outside-footsteps";

    void OnTriggerEnter(Collider other)
    {
        if (other.node.tag == "Player") AudioManager.FadeOutTag(Steps, 2);
    }

    void OnTriggerExit(Collider other)
    {
        if (other.node.tag == "Player") AudioManager.FadeInTag(Steps, 1);
    }
}
