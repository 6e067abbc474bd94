namespace Clv;

/// <summary>Makes the characters of <see cref="characterColliders"/> walk at their lowest speed in this volume.</summary>
public class TikiRelaxZone : VexelBehavior
{
    public Collider[] characterColliders = [];

    void OnTriggerEnter(Collider other) => SetMobility(other, 0);
    void OnTriggerExit(Collider other) => SetMobility(other, 1);

    void SetMobility(Collider character, float mobility)
    {
        if (characterColliders.Contains(character)) character.node.Get<CharacterPlatformMovement>().mobility = mobility;
    }
}
