namespace Clv;

/// <summary>Finds objects at a point of a camera's viewport.</summary>
public class CameraRaycaster : VexelBehavior, IRaycaster
{
    public Camera camera_;
    public bool useLocalMask;
    public int localMask = -1;

    public int raycastOrder => (int)camera_.order;
    public bool raycastPass => !camera_.IsActiveAndEnabled;

    protected override void Create() => camera_ = Get<Camera>();
    protected override void Start() => RaycastUtility.AddRaycaster(this);
    protected override void OnDestroyed() => RaycastUtility.RemoveRaycaster(this);

    public bool Raycast(Vector2 viewportPoint, MultiRaycastHit hit)
    {
        // The interface is at the world's origin, where the scene is as well. Only the interface's own cameras may hit it.
        if (!Physics.Raycast(camera_.GetViewportRay(viewportPoint), out var rayHit, mask: useLocalMask ? localMask : Pointer.mask & ~ModernUtility.InterfaceMask)) return false;
        hit.point = rayHit.Point;
        hit.depth = camera_.WorldToViewport(rayHit.Point).Z;
        hit.source = RaycastSource.Scene;
        hit.gameObject = hit.eventReceiver = rayHit.Node;
        return true;
    }
}
