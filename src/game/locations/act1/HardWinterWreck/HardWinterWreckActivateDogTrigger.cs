namespace Clv;

/// <summary>The dog has nothing to say to people who stay at a distance.</summary>
public class HardWinterWreckActivateDogTrigger : VexelBehavior
{
    public Actor dogActor;

    protected override void Start() => dogActor.suppress = true;

    void OnTriggerEnter(Collider other)
    {
        if (other.node.tag == "Player") dogActor.suppress = false;
    }
}
