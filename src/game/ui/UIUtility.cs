namespace Clv.UI;

/// <summary>Size and safe area of the display in canvas units. Margins are left, top, right, bottom.</summary>
public static partial class UIUtility
{
    public static Vector2 GetCanvasSize() => Canvas.Size;

    public static Rect GetSafeArea()
    {
        var safe = Devices.Display.SafeArea;
        return new Rect(safe.X / Canvas.Scale, safe.Y / Canvas.Scale, safe.Width / Canvas.Scale, safe.Height / Canvas.Scale);
    }

    public static Rect GetSafeAreaNormalized()
    {
        var safe = Devices.Display.SafeArea;
        float width = Devices.Display.Width, height = Devices.Display.Height;
        return new Rect(safe.X / width, safe.Y / height, safe.Width / width, safe.Height / height);
    }

    /// <summary>Returns the part of the safe area that has at least the given distance from every edge of the canvas.</summary>
    public static Rect GetSafeAreaWithMinMargin(Vector4 margins)
    {
        var safe = GetSafeArea();
        return Rect.Between(
            Vector2.Max(safe.Min, new Vector2(margins.X, margins.W)),
            Vector2.Min(safe.Max, Canvas.Size - new Vector2(margins.Z, margins.Y)));
    }

    public static Rect GetSafeAreaWithMinMargin(float margin) => GetSafeAreaWithMinMargin(new Vector4(margin));

    public static Vector4 GetSafeAreaAsMargin()
    {
        var safe = GetSafeArea();
        return new Vector4(safe.X, Canvas.Height - safe.Top, Canvas.Width - safe.Right, safe.Y);
    }

    public static Vector4 GetSafeAreaAsMarginNormalized()
    {
        var safe = GetSafeAreaNormalized();
        return new Vector4(safe.X, 1 - safe.Top, 1 - safe.Right, safe.Y);
    }

    /// <summary>Returns the camera of that name, or creates one for 3D objects of the interface, whose view is 2 units high.</summary>
    public static Camera GetOrCreateCamera(string cameraName, int cameraDepth)
    {
        if (Stage.Find(cameraName)?.Get<Camera>() is { } existing) return existing;
        const int Interface3DLayer = 6;
        var node = new Node(cameraName) { layer = Interface3DLayer };
        var camera = node.Add<Camera>();
        camera.mask = 1 << Interface3DLayer;
        camera.orthographic = true;
        camera.size = 1;
        camera.near = -1;
        camera.far = 1;
        camera.order = cameraDepth;
        camera.clearMode = ClearMode.Depth;
        var raycaster = node.Add<CameraRaycaster>();
        raycaster.useLocalMask = true;
        raycaster.localMask = camera.mask;
        return camera;
    }
}
