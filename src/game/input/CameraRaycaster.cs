using Clv.UI.Modern;

namespace Clv;

/// <summary>Answers for the scene that a camera sees.</summary>
public class CameraRaycaster : VexelBehavior, IRaycaster
{
    static readonly string[] heard = ["OnPointerEnter", "OnPointerPress", "OnPointerRelease", "OnPointerReleaseAsButton", "OnTap"];

    public Camera camera_;
    public bool useLocalMask;
    public int localMask = -1;

    public int raycastOrder => (int)camera_.order;
    public bool raycastPass => !camera_.IsOn;

    protected override void Create() => camera_ = Get<Camera>();
    protected override void Start() => RaycastUtility.AddRaycaster(this);
    protected override void Destroyed() => RaycastUtility.RemoveRaycaster(this);

    /// <summary>The interface stands around the world's origin, where the scene is, too: only its own cameras hit it.</summary>
    public bool Raycast(Vector2 viewportPoint, MultiRaycastHit hit)
    {
        var ray = camera_.ViewportRay(viewportPoint);
        int mask = useLocalMask ? localMask : Pointer.mask & ~ModernUtility.interfaceMask;
        if (!Physics.Ray(ray, out var found, mask: mask)) return false;
        // Whoever walks past is in nobody's way.
        if (IsDeaf(found) && Physics.RayAll(ray, mask: mask).Find(static behind => !IsDeaf(behind)) is { Collider: not null } meant) found = meant;
        hit.point = found.Point;
        hit.depth = camera_.WorldToViewport(found.Point).Z;
        hit.source = RaycastSource.Scene;
        hit.gameObject = hit.eventReceiver = found.Node;
        return true;
    }

    static bool IsDeaf(RayHit hit) => hit.Collider.trigger
        && !hit.Node.Components.Any(static component => Array.Exists(heard, message => Messages.HasAny(component.GetType(), message)));
}
