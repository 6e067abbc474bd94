namespace Clv;

/// <summary>Area at a corner of the road. Passing the four areas in the right order leads to the scene "Barricade".</summary>
public class OverworldActThreeVexelDiscoveryTurnZone : VexelBehavior
{
    /// <summary>Position in the right order, from 1 to 4.</summary>
    public int turnNumber;

    void OnTriggerEnter(Collider other)
    {
        if (other.node.tag == "Player") OverworldActThreeVexelDiscovery.main.LogTurn(turnNumber);
    }
}
