namespace Clv;

/// <summary>Between stove and table there is one way, and another up the stairs: who stands here is led along it by the stick.</summary>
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
