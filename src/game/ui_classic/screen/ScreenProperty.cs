namespace Clv;

/// <summary>The screen, as drawing code asks for it.</summary>
public class ScreenProperty
{
    Camera _camera;

    public Camera camera => _camera.OrNull() ?? (_camera = ScreenManager.main.Exists() ? ScreenManager.main.defaultScreenCamera : Camera.Main);
    public int width => View.width;
    public int height => View.height;
    public Vector2 view => new(width, height);
    /// <summary>One pixel as a share of the picture.</summary>
    public Vector2 frag => Vector2.One / view;
}

/// <summary>Undoes the stretch that the main camera's shape would give.</summary>
public class ScreenAspect : VexelBehavior
{
    protected override void Update()
    {
        if (Camera.Main is { } camera) node.LocalScale = new Vector3(1 / camera.aspect, 1, 1);
    }
}
