namespace Clv;

/// <summary>Converts points between the screen and the full image, which the <see cref="Viewbox"/> has not cropped yet.</summary>
public static class ViewboxUtility
{
    static float Aspect => Devices.Display.Width / (float)Devices.Display.Height;

    /// <summary>Returns the camera's viewbox and creates it if necessary. Uses the main camera by default.</summary>
    public static Viewbox GetViewbox(Camera camera = null)
    {
        camera = camera.OrNull() ?? Camera.Main;
        if (camera == null) return null;
        var viewbox = camera.node.GetOrAdd<Viewbox>();
        if (camera == Camera.Main) Viewbox.main = viewbox;
        return viewbox;
    }

    public static Vector2 ToViewportCoords(Vector2 p) => new(p.X / Aspect * 0.5f + 0.5f, p.Y * 0.5f + 0.5f);
    public static Vector2 ToViewboxCoords(Vector2 p) => new((2 * p.X - 1) * Aspect, 2 * p.Y - 1);

    public static Vector2 GetUntransformedViewportPoint(Vector2 viewportPoint) => GetUntransformedViewportPoint(Viewbox.main.OrNull(), viewportPoint);

    public static Vector2 GetUntransformedViewportPoint(Viewbox viewbox, Vector2 viewportPoint) =>
        viewbox == null ? viewportPoint : ToViewportCoords(viewbox.ViewportToWorldPoint(viewportPoint));

    public static Vector3 WorldToUntransformedViewportPoint(Vector3 worldPoint) => WorldToUntransformedViewportPoint(Viewbox.main.OrNull(), worldPoint);

    public static Vector3 WorldToUntransformedViewportPoint(Viewbox viewbox, Vector3 worldPoint)
    {
        var viewportPoint = (viewbox?.targetCamera ?? Camera.Main)?.WorldToViewport(worldPoint) ?? default;
        return new Vector3(GetUntransformedViewportPoint(viewbox, new Vector2(viewportPoint.X, viewportPoint.Y)), viewportPoint.Z);
    }
}
