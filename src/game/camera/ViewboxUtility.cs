namespace Clv;

/// <summary>From the picture as it is shown to the picture as the lens sees it, and back.</summary>
public static class ViewboxUtility
{
    public static Viewbox GetViewbox(Camera camera = null) => (camera ?? Camera.Main)?.node.GetOrAdd<Viewbox>();

    static float Aspect => Devices.Display.Width / (float)Devices.Display.Height;
    public static Vector2 ToViewportCoords(Vector2 p) => new(p.X / Aspect * 0.5f + 0.5f, p.Y * 0.5f + 0.5f);
    public static Vector2 ToViewboxCoords(Vector2 p) => new((2 * p.X - 1) * Aspect, 2 * p.Y - 1);

    public static Vector2 GetUntransformedViewportPoint(Vector2 viewportPoint) => viewportPoint;
    public static Vector2 GetUntransformedViewportPoint(Viewbox viewbox, Vector2 viewportPoint) => viewportPoint;
    public static Vector3 WorldToUntransformedViewportPoint(Vector3 worldPoint) => Camera.Main?.WorldToViewport(worldPoint) ?? default;
    public static Vector3 WorldToUntransformedViewportPoint(Viewbox viewbox, Vector3 worldPoint) => WorldToUntransformedViewportPoint(worldPoint);
}
