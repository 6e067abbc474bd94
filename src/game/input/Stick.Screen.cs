/*
 * Turns the stick's deflection into an offset on the screen from the character, casts a ray
 * through that point and sends OnStick messages to the collider it hits. The marker variant scales
 * the offset by the follower's speeds, the generic one by the deflection alone. Both must set
 * origin and offset first, because the raycast derives the direction from them. The last collider
 * is kept between calls to detect entering and leaving.
 */
namespace Clv;

// Finds objects around the character by their position on the screen.
public partial class Stick
{
    /// <summary>Layer 5, the interface. The stick ignores it.</summary>
    const int InterfaceMask = 0x20;

    public void UpdateScreenMarker()
    {
        var marker = Marker.main;
        var platform = marker.platform.OrNull();
        if (marker.locked)
        {
            RestoreFreeMovement(platform);
            return;
        }
        var camera = Camera.Main;
        origin = marker.body.Position;
        Vector2 viewportOrigin = Flatten(camera.WorldToViewport(origin));
        float speed = NavMeshUtils.GetVelocity(marker.follower).Length();
        float maxOffset = ToScreenDistance(marker.followerMaxSpeed), minOffset = ToScreenDistance(speed * CoastDuration);
        // Squared deflection allows fine aiming: half a push gives a quarter of maxOffset, but not
        // less than minOffset.
        offset = offsetInput.Normalized() * MathF.Max(minOffset, maxOffset * offsetInput.LengthSquared());
        if (correctAspect) offset.X /= camera.aspect;
        offset = ApplyAltitudeFactor(camera, offset * scaleFactor);
        RaycastOffset(camera, viewportOrigin);
        UpdateMobility(platform);

        // Converts a length in metres to a distance on the screen.
        float ToScreenDistance(float metres) => Vector2.Distance(viewportOrigin, Flatten(camera.WorldToViewport(origin + camera.node.Up * metres)));
    }

    public void UpdateScreenGeneric()
    {
        if (FindPlayer() is not { } playerNode) return;
        var camera = Camera.Main;
        offset = offsetInput;
        if (correctAspect) offset.X /= camera.aspect;
        offset = ApplyAltitudeFactor(camera, offset) * scaleFactor;
        origin = playerNode.Position;
        RaycastOffset(camera, Flatten(camera.WorldToViewport(origin)));
    }

    static Vector2 Flatten(Vector3 v) => new(v.X, v.Y);

    /// <summary>Reduces vertical input if the camera looks horizontally, because up on the screen is depth then. Seen from above, it is a distance on the ground.</summary>
    public Vector2 ApplyAltitudeFactor(Camera cam, Vector2 v)
    {
        // 0 for a horizontal view (90 degrees from up), 0.5 at 135 and 1 straight down. With an
        // altitudeFactor of 0.5, Y is then multiplied by 0.5, 0.75 and 1.
        float steepness = MathF.Min(MathF.Abs(Rotations.Angle(cam.node.Forward, Axis.Up) / 90 - 1), 1);
        return v with { Y = v.Y * (altitudeFactor + (1 - altitudeFactor) * steepness) };
    }

    void RaycastOffset(Camera camera, Vector2 viewportOrigin)
    {
        // Forgetting the collider lets the next push send OnStickEnter again, even to the same
        // object.
        if (atRest) lastCollider = null;
        else Raycast(camera, viewportOrigin, offset);
    }

    public void Raycast(Camera cam, Vector2 origin_, Vector2 delta)
    {
        int mask = Pointer.mask & ~obstacleMask & ~InterfaceMask;
        Physics.Raycast(cam.GetViewportRay(origin_ + delta), out var hit, mask: mask);
        // After a miss or on release, position, normal and direction keep their previous values.
        if (hit.Collider != null && !stopped)
        {
            position = hit.Point;
            normal = hit.Normal;
            direction = (position - origin).Normalized();
        }
        var collider = hit.Collider;
        if (started) Dispatch(collider, "OnStickStart");
        if (collider != lastCollider)
        {
            Dispatch(lastCollider, "OnStickExit");
            Dispatch(collider, "OnStickEnter");
        }
        Dispatch(collider, "OnStickStay");
        // On release, the collider still gets OnStickStay before OnStickExit and OnStickStop.
        if (stopped)
        {
            Dispatch(collider, "OnStickExit");
            Dispatch(collider, "OnStickStop");
        }
        lastCollider = collider;
    }
}
