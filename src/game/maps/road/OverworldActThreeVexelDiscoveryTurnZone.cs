namespace Clv;

/// <summary>A corner that has to be turned in the right order to find the Vexel.</summary>
public class OverworldActThreeVexelDiscoveryTurnZone : VexelBehavior
{
    /// <summary>From 1 to 4.</summary>
    public int turnNumber;

    void OnTriggerEnter(Collider other)
    {
        if (other.node.tag == "Player") OverworldActThreeVexelDiscovery.main.LogTurn(turnNumber);
    }
}
