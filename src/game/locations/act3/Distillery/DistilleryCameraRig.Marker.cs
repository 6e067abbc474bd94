namespace Clv;

// Limits where the player can send the player character: near the shuttle, or within the area for walking.
public partial class DistilleryCameraRig
{
    const float CartRadius = 10, Slack = 1.1f;

    public Vector3 OnMarkerTargetSet(Vector3 p)
    {
        if (shuttleControl.weight > 0) return NearCart(p);
        if (!DistilleryStaging.main.playerUnderground && DistilleryNavigation.main.graveyardInteriorTrigger.enabled) return p;
        var area = DistilleryStaging.main.playerUnderground ? controlRoomGamepadCollider : surfaceGamepadCollider;
        var box = area.Bounds;
        return box.Contains(p) ? p : box.ClosestPoint(p);
    }

    Vector3 NearCart(Vector3 p)
    {
        if (Array.Exists(markerHints, h => h.Useable(p))) return p;
        var place = cart.node.Position;
        var ahead = (Camera.Main.node.Forward with { Y = 0 }).Normalized();
        var way = (p - place).Normalized();
        float along = Vector3.Dot(ahead, way);
        // Distances towards the camera look shorter on the screen, so the limit is wider there.
        float radius = CartRadius * (along < 0 ? 1 + 0.5f * MathF.Min(along * along, 1) : 1);
        if (DistilleryShuttleInteraction.main.Exists()) DistilleryShuttleInteraction.main.radius = Slack * radius;
        if (Vector3.Distance(p, place) <= radius) return p;
        return Vector3.Distance(shuttleDriver.node.Position, place) > Slack * radius ? Marker.main.target : place + radius * way;
    }
}
