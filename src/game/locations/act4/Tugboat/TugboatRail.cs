namespace Clv;

/// <summary>While the player character stands in this trigger, the stick leads along the rail: past the stove, or on the stairs.</summary>
public class TugboatRail : PointRail
{
    void OnTriggerEnter(Collider other)
    {
        if (other.node.tag == "Player" && TugboatGamepad.main.Exists()) TugboatGamepad.main.rail = this;
    }

    void OnTriggerExit(Collider other)
    {
        if (other.node.tag == "Player" && TugboatGamepad.main.Exists() && TugboatGamepad.main.rail == this) TugboatGamepad.main.rail = null;
    }
}
