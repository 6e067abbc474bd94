namespace Clv;

/// <summary>Rozoze's reflection in a puddle. When the camera leaves this volume, the reflection moves to the next puddle.</summary>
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
