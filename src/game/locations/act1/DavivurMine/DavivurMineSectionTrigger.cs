namespace Clv;

/// <summary>Stores the section of the mine that the player character has entered last.</summary>
public class DavivurMineSectionTrigger : VexelBehavior
{
    /// <summary>"a" to "f", or "turntable".</summary>
    public string sectionName = "";

    void OnTriggerEnter(Collider other)
    {
        if (other.node.tag == "Player") GameStateManager.SetGameVar("davivur-mine-section", sectionName);
    }
}
