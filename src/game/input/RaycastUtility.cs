namespace Clv;

/// <summary>Finds the topmost object at a point: the result of the first raycaster that hits something, in the order of the raycasters.</summary>
public static class RaycastUtility
{
    public static List<IRaycaster> raycasters = [];

    public static void ClearRaycasters() => raycasters = [];

    public static void AddRaycaster(IRaycaster raycaster)
    {
        raycasters.Add(raycaster);
        raycasters.Sort(static (a, b) => b.raycastOrder.CompareTo(a.raycastOrder));
    }

    public static void RemoveRaycaster(IRaycaster raycaster) => raycasters.Remove(raycaster);

    /// <summary>Includes the scene of the main camera in the search. Returns null without a main camera.</summary>
    public static CameraRaycaster InstallMainCameraRaycaster() => Camera.Main?.node.GetOrAdd<CameraRaycaster>();

    /// <summary>Includes all canvases of the scene in the search.</summary>
    public static void InstallCanvasRaycasters()
    {
        foreach (var canvas in Stage.FindAll<Canvas>(true)) canvas.node.GetOrAdd<LayerRaycaster>();
    }

    static readonly MultiRaycastHit topHit = new();

    /// <summary>Whether something other than a canvas is topmost at this pixel.</summary>
    internal static bool IsCanvasCovered(Vector2 pixel) =>
        RaycastAll(pixel / new Vector2(Devices.Display.Width, Devices.Display.Height), topHit) && topHit.source != RaycastSource.Canvas;

    public static bool RaycastAll(Vector2 viewportPoint, out MultiRaycastHit hit)
    {
        hit = new MultiRaycastHit();
        return RaycastAll(viewportPoint, hit);
    }

    /// <summary>Writes the result into an existing object.</summary>
    public static bool RaycastAll(Vector2 viewportPoint, MultiRaycastHit hit)
    {
        hit.Clear();
        foreach (var raycaster in raycasters)
        {
            if (raycaster.raycastPass || !raycaster.Raycast(viewportPoint, hit)) continue;
            hit.raycaster = raycaster;
            return true;
        }
        return false;
    }
}
