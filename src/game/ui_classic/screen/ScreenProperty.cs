namespace Clv;

/// <summary>Size and camera of the Classic screen.</summary>
public class ScreenProperty
{
    Camera _camera;

    public Camera camera => _camera.OrNull() ?? (_camera = ScreenManager.main.Exists() ? ScreenManager.main.defaultScreenCamera : Camera.Main);
    public int width => View.width;
    public int height => View.height;
    public Vector2 view => new(width, height);
    /// <summary>Size of a pixel, as a fraction of the screen.</summary>
    public Vector2 frag => Vector2.One / view;
}

/// <summary>Compensates for the aspect ratio of the main camera, which would stretch the node.</summary>
public class ScreenAspect : VexelBehavior
{
    protected override void Update()
    {
        if (Camera.Main is { } camera) node.LocalScale = new Vector3(1 / camera.aspect, 1, 1);
    }
}
