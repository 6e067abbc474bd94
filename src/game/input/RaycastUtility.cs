namespace Clv;

/// <summary>Asks all who can answer what lies under a point, the topmost first. The first answer counts, for canvases, too.</summary>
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

    /// <summary>Lets the main camera answer; none without a main camera.</summary>
    public static CameraRaycaster InstallMainCameraRaycaster() => Camera.Main?.node.GetOrAdd<CameraRaycaster>();

    /// <summary>Lets every canvas of the scene answer.</summary>
    public static void InstallCanvasRaycasters()
    {
        foreach (var canvas in Stage.All<Canvas>(true)) canvas.node.GetOrAdd<LayerRaycaster>();
    }

    static readonly MultiRaycastHit above = new();

    /// <summary>No canvas has what is seen at that pixel.</summary>
    internal static bool CoversCanvases(Vector2 pixel) =>
        RaycastAll(pixel / new Vector2(Devices.Display.Width, Devices.Display.Height), above) && above.source != RaycastSource.Canvas;

    public static bool RaycastAll(Vector2 viewportPoint, out MultiRaycastHit hit)
    {
        hit = new MultiRaycastHit();
        return RaycastAll(viewportPoint, hit);
    }

    /// <summary>Writes the answer into a record that is there already.</summary>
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
