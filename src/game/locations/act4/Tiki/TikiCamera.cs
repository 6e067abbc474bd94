namespace Clv;

/// <summary>Follows the player character at walking speed, looks at the targets that scripts name, and zooms in slightly at the bar.</summary>
public class TikiCamera : VexelBehavior
{
    /// <summary>In degrees, without zoom.</summary>
    const float WideFieldOfView = 8;
    /// <summary>Degrees by which the field of view narrows at full zoom.</summary>
    const float FieldOfViewReduction = 2;
    /// <summary>Degrees by which the camera looks down at full zoom.</summary>
    const float BarPitch = 0.5f;

    [Singleton] public static TikiCamera main;

    public Node targetOverride;
    public bool fastLook;
    /// <summary>The last script target. The camera keeps looking at it until the player character moves.</summary>
    public Node lazy;
    public bool lazyZoomOut;
    /// <summary>0 is wide, 1 is zoomed in.</summary>
    public float zoom, zoomTarget;

    Vector3 lastPosition, positionVelocity;
    float zoomVelocity;
    ViewboxEdit compactEdit;

    static Vector3 FollowerPosition => Marker.main.follower.node.Position;

    protected override void Start()
    {
        SnapToMarkerFollower();
        // Missing where the viewbox is disabled.
        compactEdit = ViewboxManager.main.lookup.GetValueOrDefault("Compact");
    }

    public void SnapToMarkerFollower()
    {
        lastPosition = node.Position = FollowerPosition;
        positionVelocity = default;
    }

    public void LookAt(string name) => SetTarget(name, false);
    public void LookAtFast(string name) => SetTarget(name, true);

    void SetTarget(string name, bool isFast)
    {
        fastLook = isFast;
        targetOverride = Stage.Find("/" + name);
    }

    public void Clear()
    {
        lazy = targetOverride;
        targetOverride = null;
        lastPosition = FollowerPosition;
    }

    public void ZoomIn()
    {
        zoomTarget = 1;
        lazyZoomOut = false;
    }

    public void ZoomOut() => lazyZoomOut = true;

    protected override void LateUpdate()
    {
        if (Clock.Delta == 0 || !Marker.main.follower.Exists()) return;
        if (lazy.Exists() || lazyZoomOut) ReleaseWhenPlayerMoves();
        var (target, acceleration) = targetOverride.Exists() ? (targetOverride.Position, fastLook ? 4 : 1)
            : lazy.Exists() ? (lazy.Position, 1)
            : (FollowerPosition, MathF.Max(NavMeshUtils.GetVelocity(Marker.main.follower).Length(), Marker.main.followerMaxSpeed / 2));
        node.Position = Maths.AccelerateTowards(node.Position, target, ref positionVelocity, acceleration, acceleration);
        UpdateZoom();
    }

    void ReleaseWhenPlayerMoves()
    {
        if (Vector3.Distance(FollowerPosition, lastPosition) > 0)
        {
            lazy = null;
            if (lazyZoomOut) zoomTarget = 0;
            lazyZoomOut = false;
        }
        lastPosition = FollowerPosition;
    }

    void UpdateZoom()
    {
        float speed = zoomTarget > 0 ? 0.1f : 0.3f;
        zoom = Maths.AccelerateTowards(zoom, zoomTarget, ref zoomVelocity, speed, speed);
        float clampedZoom = Math.Clamp(zoom, 0, 1);
        if (compactEdit.Exists())
        {
            var range = compactEdit.drivers.positionYRange;
            compactEdit.position.Y = range.X + clampedZoom * (range.Y - range.X);
        }
        var camera = Camera.Main;
        camera.fieldOfView = WideFieldOfView - FieldOfViewReduction * clampedZoom;
        camera.node.LocalEuler = camera.node.LocalEuler with { X = BarPitch * clampedZoom };
    }
}
