namespace Clv;

/// <summary>Lets the player come here.</summary>
public class TravelAction : ActorAction
{
    public override void OnActionStart() => Marker.main.Drop(node.Position, true, true);
    public override void OnActionReady() => Release();
}
