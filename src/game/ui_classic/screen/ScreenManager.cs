namespace Clv;

/// <summary>What the pointer has hit on the Classic screen layer.</summary>
public class ScreenHit
{
    public Vector3 position;
    public Node trigger, receiver;
    public float depth;
}

/// <summary>Finds what the pointer hits on the Classic screen layer.</summary>
[Order(-85)]
public class ScreenManager : VexelBehavior, IRaycaster
{
    public const int layer = 15;
    [Singleton] public static ScreenManager main;

    /// <summary>Distances from the camera at which <see cref="Frame.GetNormalizedDepth"/> returns 0 and 1. Below 0: the camera's clipping planes.</summary>
    public float near = -1, far = -1;
    /// <summary>Created if the scene has no layer of its own.</summary>
    public ScreenLayer defaultScreenLayer;
    public Camera defaultScreenCamera;
    readonly List<ScreenTrigger> sorted = [];
    int updatedFrame = -1;

    public int raycastOrder => 10;
    public bool raycastPass => false;

    protected override void Create()
    {
        ScreenElement.Clear();
        ScreenTrigger.Clear();
        // New texts are created at the right size, so only later changes concern them.
        TextSettings.refreshed = Clock.Time;
        InstallDefaultScreenLayer();
    }

    protected override void Start() => RaycastUtility.AddRaycaster(this);
    protected override void OnDestroyed() => RaycastUtility.RemoveRaycaster(this);

    public void InstallDefaultScreenLayer()
    {
        if (Stage.FindFirst<ScreenLayer>() != null || Stage.FindTagged("MainCamera")?.Get<Camera>() is not { } camera) return;
        defaultScreenLayer = camera.Add<ScreenLayer>();
        defaultScreenCamera = defaultScreenLayer.screenCamera;
    }

    /// <summary>The scene may later switch to another main camera, which needs a layer as well.</summary>
    protected override void LateUpdate()
    {
        if (defaultScreenLayer.Exists() && Camera.Main is { } camera && camera.Get<ScreenLayer>() == null) camera.Add<ScreenLayer>();
    }

    public void UpdateElements()
    {
        if (ScreenLayer.main.Exists()) ScreenLayer.main.UpdateElements(false);
    }

    public bool Raycast(Vector2 position, out ScreenHit hit)
    {
        hit = new ScreenHit();
        if (ScreenTrigger.count == 0) return false;
        sorted.Clear();
        sorted.AddRange(ScreenTrigger.all);
        sorted.Sort();
        var point = new Vector3(position, 0);
        foreach (var trigger in sorted)
        {
            if (!trigger.Intersects(point)) continue;
            (hit.position, hit.trigger, hit.receiver, hit.depth) = (point, trigger.node, trigger.receiver.OrNull(), trigger.node.Position.Z);
            return true;
        }
        return false;
    }

    public bool Raycast(Vector2 viewportPoint, MultiRaycastHit hit)
    {
        if (updatedFrame != Clock.Frame)
        {
            updatedFrame = Clock.Frame;
            UpdateElements();
        }
        if (ScreenTrigger.count == 0 || !Raycast(viewportPoint, out ScreenHit found)) return false;
        hit.point = found.position;
        hit.depth = found.depth;
        hit.source = RaycastSource.Screen;
        hit.gameObject = found.trigger;
        hit.eventReceiver = found.receiver ?? found.trigger;
        return true;
    }
}
