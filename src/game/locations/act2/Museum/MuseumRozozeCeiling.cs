namespace Clv;

/// <summary>One of several places where Rozoze can be seen. When the camera has left this volume, she appears at the next one.</summary>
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
