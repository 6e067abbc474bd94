namespace Clv;

/// <summary>Looks up when somebody comes near, as soon as it would not seem hasty.</summary>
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
