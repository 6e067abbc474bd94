namespace Clv;

/// <summary>Marks a house as visited when the player character enters this volume.</summary>
public class MuseumUpperDwellingVisit : VexelBehavior
{
    public MuseumUpperDwelling dwelling;

    void OnTriggerEnter(Collider other)
    {
        if (other.node.tag == "Player") dwelling.recentVisit = true;
    }
}
