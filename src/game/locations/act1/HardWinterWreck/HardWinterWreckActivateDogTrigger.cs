namespace Clv;

/// <summary>Makes the dog available once the player character has come near.</summary>
public class HardWinterWreckActivateDogTrigger : VexelBehavior
{
    public Actor dogActor;

    protected override void Start() => dogActor.suppress = true;

    void OnTriggerEnter(Collider other)
    {
        if (other.node.tag == "Player") dogActor.suppress = false;
    }
}
