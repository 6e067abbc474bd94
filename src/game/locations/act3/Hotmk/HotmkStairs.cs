namespace Clv;

/// <summary>Lets characters run on the stairs, whether they come from above or from below.</summary>
public class HotmkStairs : VexelBehavior
{
    void OnTriggerEnter(Collider other) => other.node.Get<CharacterManager>()?.SetMobility(1);
}
