namespace Clv;

/// <summary>A volume that knows whether the player, or anybody who goes with him, stood in it during the last physics step.</summary>
public abstract class HotmkPresenceVolume : VexelBehavior
{
    public bool haveCharacter;

    protected override void PhysicsStep() => haveCharacter = false;

    void OnTriggerStay(Collider other)
    {
        if (other.node.tag == "Player" || other.node.Get<CharacterCompanion>() != null) haveCharacter = true;
    }
}
