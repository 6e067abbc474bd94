namespace Clv;

/// <summary>It is a long way. Whoever is on it may run, also who comes from below.</summary>
public class HotmkStairs : VexelBehavior
{
    void OnTriggerEnter(Collider other) => other.node.Get<CharacterManager>()?.SetMobility(1);
}
