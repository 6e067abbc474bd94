/*
 * Lets the canvas on its node be found by raycasts, registered from Start until destruction.
 * Create fetches the canvas first, because the properties and Raycast read it.
 */
namespace Clv;

/// <summary>Finds objects on a canvas.</summary>
public class LayerRaycaster : Behaviour, IRaycaster
{
    Canvas canvas;

    public int raycastOrder => canvas.order;
    public bool raycastPass => !canvas.enabled;

    protected override void Create() => canvas = Get<Canvas>();
    protected override void Start() => RaycastUtility.AddRaycaster(this);
    protected override void OnDestroyed() => RaycastUtility.RemoveRaycaster(this);

    public bool Raycast(Vector2 viewportPoint, MultiRaycastHit hit)
    {
        // The canvas is tested in pixels: (0.5, 0.5) at 1920 by 1080 becomes (960, 540).
        var hits = canvas.HitTest(viewportPoint * new Vector2(Devices.Display.Width, Devices.Display.Height));
        // A miss leaves the caller's hit unchanged.
        if (hits.Count == 0) return false;
        hit.point = hits[0].Position;
        hit.depth = hits[0].Depth;
        hit.source = RaycastSource.Canvas;
        hit.gameObject = hit.eventReceiver = hits[0].Node;
        return true;
    }
}
