namespace Clv;

/// <summary>Guides the stick along the stairs while the player character is on them.</summary>
public class RestaurantRail : PointRail
{
    const string ClimberName = "Raverav";

    void OnTriggerEnter(Collider other)
    {
        if (other.node.name == ClimberName && RestaurantGamepad.main.Exists()) RestaurantGamepad.main.rail = this;
    }

    void OnTriggerExit(Collider other)
    {
        if (other.node.name == ClimberName && RestaurantGamepad.main.Exists() && RestaurantGamepad.main.rail == this) RestaurantGamepad.main.rail = null;
    }
}
