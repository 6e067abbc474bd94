namespace Clv;

/// <summary>Rozoze as one glimpses her through the roof: whenever one has looked away she is somewhere else.</summary>
public class MuseumRozozeCeiling : VexelBehavior
{
    public MuseumRozozeCeiling next;
    public Renderer rozozeBody;

    void OnTriggerExit(Collider other)
    {
        if (other.node.tag != "MainCamera" || !rozozeBody.enabled) return;
        rozozeBody.enabled = false;
        next.rozozeBody.enabled = true;
    }
}
