namespace Clv;

/// <summary>Where somebody counts as a visitor of a house.</summary>
public class MuseumUpperDwellingVisit : VexelBehavior
{
    public MuseumUpperDwelling dwelling;

    void OnTriggerEnter(Collider other)
    {
        if (other.node.tag == "Player") dwelling.recentVisit = true;
    }
}
