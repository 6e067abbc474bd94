namespace Clv;

/// <summary>Sends the player character to this node.</summary>
public class TravelAction : ActorAction
{
    public override void OnActionStart() => Marker.main.Drop(node.Position, true, true);
    public override void OnActionReady() => Release();
}
