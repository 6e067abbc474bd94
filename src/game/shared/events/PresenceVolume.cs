namespace Clv;

/// <summary>A volume that detects whether a collider with the given tag, usually the player character, was inside during the last physics step.</summary>
public abstract class PresenceVolume : VexelBehavior
{
    public string otherTag = "Player";
    public bool havePlayer;

    protected override void PhysicsStep() => havePlayer = false;

    protected void OnTriggerStay(Collider other)
    {
        if (other.node.tag == otherTag) havePlayer = true;
    }
}
