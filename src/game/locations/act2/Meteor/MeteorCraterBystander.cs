namespace Clv;

/// <summary>A character at the crater who turns to the player character nearby after a short delay.</summary>
public class MeteorCraterBystander : BureauStandingWorker
{
    void OnTriggerEnter(Collider other)
    {
        if (other.node.tag == "Player" && other.node.Get<CharacterPointOfInterest>() is { } visitor) Watch(visitor.head);
    }

    void OnTriggerExit(Collider other)
    {
        if (other.node.tag == "Player") Unwatch();
    }
}
