namespace Clv;

/// <summary>Makes characters walk at their lowest speed in this volume.</summary>
public class TikiRelaxZone : VexelBehavior
{
    public Collider[] characterColliders = [];

    void OnTriggerEnter(Collider other) => Let(other, 0);
    void OnTriggerExit(Collider other) => Let(other, 1);

    void Let(Collider who, float mobility)
    {
        if (characterColliders.Contains(who)) who.node.Get<CharacterPlatformMovement>().mobility = mobility;
    }
}
