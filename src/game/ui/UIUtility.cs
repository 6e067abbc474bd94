namespace Clv.UI;

/// <summary>Helpers of the interface. Sizes are in canvas units, normalized sizes are fractions of the display. Margins are left, top, right, bottom.</summary>
public static partial class UIUtility
{
    public static Vector2 GetCanvasSize() => Canvas.Size;

    public static Rect GetSafeArea()
    {
        var safeArea = Devices.Display.SafeArea;
        return new Rect(safeArea.X / Canvas.Scale, safeArea.Y / Canvas.Scale, safeArea.Width / Canvas.Scale, safeArea.Height / Canvas.Scale);
    }

    public static Rect GetSafeAreaNormalized()
    {
        var safeArea = Devices.Display.SafeArea;
        float width = Devices.Display.Width, height = Devices.Display.Height;
        return new Rect(safeArea.X / width, safeArea.Y / height, safeArea.Width / width, safeArea.Height / height);
    }

    /// <summary>Returns the part of the safe area that has at least the given distance from every edge of the canvas.</summary>
    public static Rect GetSafeAreaWithMinMargin(Vector4 margins)
    {
        var safeArea = GetSafeArea();
        return Rect.Between(
            Vector2.Max(safeArea.Min, new Vector2(margins.X, margins.W)),
            Vector2.Min(safeArea.Max, Canvas.Size - new Vector2(margins.Z, margins.Y)));
    }

    public static Rect GetSafeAreaWithMinMargin(float margin) => GetSafeAreaWithMinMargin(new Vector4(margin));

    public static Vector4 GetSafeAreaAsMargin()
    {
        var safeArea = GetSafeArea();
        return new Vector4(safeArea.X, Canvas.Height - safeArea.Top, Canvas.Width - safeArea.Right, safeArea.Y);
    }

    public static Vector4 GetSafeAreaAsMarginNormalized()
    {
        var safeArea = GetSafeAreaNormalized();
        return new Vector4(safeArea.X, 1 - safeArea.Top, 1 - safeArea.Right, safeArea.Y);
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
