namespace Clv;

/// <summary>Detects whether the player character or a companion was in this volume during the last physics step.</summary>
public abstract class HotmkPresenceVolume : VexelBehavior
{
    public bool haveCharacter;

    protected override void PhysicsStep() => haveCharacter = false;

    void OnTriggerStay(Collider other)
    {
        if (other.node.tag == "Player" || other.node.Get<CharacterCompanion>() != null) haveCharacter = true;
    }
}
