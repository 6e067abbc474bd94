/*
 * Filters each new target of the marker: Start installs OnMarkerTargetSet as the marker's
 * callback, and the point it returns can differ from the one requested. While the shuttle view has
 * any weight, the limit around the shuttle replaces the limits for walking.
 */
namespace Clv;

// Limits where the player can send the player character: near the shuttle, or within the area for walking.
public partial class DistilleryCameraRig
{
    const float MaxShuttleDistance = 10, RadiusTolerance = 1.1f;

    public Vector3 OnMarkerTargetSet(Vector3 p)
    {
        if (shuttleControl.weight > 0) return LimitToShuttle(p);
        if (!DistilleryStaging.main.playerUnderground && DistilleryNavigation.main.graveyardInteriorTrigger.enabled) return p;
        var area = DistilleryStaging.main.playerUnderground ? controlRoomGamepadCollider : surfaceGamepadCollider;
        var bounds = area.Bounds;
        return bounds.Contains(p) ? p : bounds.ClosestPoint(p);
    }

    Vector3 LimitToShuttle(Vector3 p)
    {
        if (Array.Exists(markerHints, h => h.Useable(p))) return p;
        var shuttlePosition = Shuttle.node.Position;
        var cameraForward = (Camera.Main.node.Forward with { Y = 0 }).Normalized();
        var direction = (p - shuttlePosition).Normalized();
        // Negative towards the camera, where the radius grows from 10 to at most 15. At -0.5 it is
        // 10 * 1.125 = 11.25.
        float forwardDot = Vector3.Dot(cameraForward, direction);
        // The limit is wider towards the camera.
        float radius = MaxShuttleDistance * (forwardDot < 0 ? 1 + 0.5f * MathF.Min(forwardDot * forwardDot, 1) : 1);
        if (DistilleryShuttleInteraction.main.Exists()) DistilleryShuttleInteraction.main.radius = RadiusTolerance * radius;
        if (Vector3.Distance(p, shuttlePosition) <= radius) return p;
        // If shuttleDriver is himself beyond the tolerance, the marker keeps its current target
        // instead of going to the edge of the circle.
        return Vector3.Distance(shuttleDriver.node.Position, shuttlePosition) > RadiusTolerance * radius ? Marker.main.target : shuttlePosition + radius * direction;
    }
}
