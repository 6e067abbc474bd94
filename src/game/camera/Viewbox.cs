namespace Clv;

/// <summary>Selects which part of the camera's image fills the screen, by a stack of named pans, zooms and rotations. Applied after the camera has been positioned.</summary>
public class Viewbox : VexelBehavior
{
    public static Viewbox main;

    public Action onPreUpdate = () => { }, onPostUpdate = () => { };
    public Camera targetCamera;
    public Matrix4x4 projectionMatrix;
    /// <summary>The part of the full image that fills the screen: its centre, scale and rotation. Vertically, the full image reaches from -1 to 1.</summary>
    public Vector2 offset;
    public float scale = 1, angle;
    /// <summary>Edges of this part before its rotation, as fractions of the full image.</summary>
    public float left, right = 1, bottom, top = 1;

    /// <summary>From the outermost transform to the innermost one.</summary>
    readonly List<ViewboxTransform> stack = [];
    readonly Dictionary<string, ViewboxTransform> byName = [];

    public IReadOnlyList<ViewboxTransform> Stack => stack;
    public float aspect => targetCamera.aspect;

    protected override void Create()
    {
        targetCamera = myCamera;
        if (targetCamera == Camera.Main) main = this;
    }

    /// <summary>Returns the transform with this name and creates it if necessary. Transforms of lower order are applied to the result of higher ones.</summary>
    public ViewboxTransform AddTransform(string name, int order)
    {
        if (GetTransform(name) is { } existing) return existing;
        var transform = byName[name] = new ViewboxTransform(this, name, order);
        int index = stack.FindIndex(t => t.order < order);
        stack.Insert(index < 0 ? stack.Count : index, transform);
        return transform;
    }

    public ViewboxTransform GetTransform(string name) => byName.GetValueOrDefault(name);

    protected override void Update()
    {
        if (stack.Count == 0) return;
        onPreUpdate();
        foreach (var transform in stack) transform.update();
        UpdateProjectionMatrix();
        onPostUpdate();
    }

    /// <summary>Other components can change the camera's field of view after <see cref="Update"/>.</summary>
    protected override void BeforeCull()
    {
        if (stack.Count > 0) UpdateProjectionMatrix();
    }

    protected override void OnDisabled() => targetCamera.ResetProjection();

    public void UpdateProjectionMatrix()
    {
        offset = ToFullImage(default);
        scale = 1;
        angle = 0;
        foreach (var transform in stack)
        {
            scale *= transform.scale;
            angle += transform.angle;
        }
        angle = Rotations.WrapAngle(angle);

        float x = offset.X / aspect, y = offset.Y;
        left = (x - scale) * 0.5f + 0.5f;
        right = (x + scale) * 0.5f + 0.5f;
        bottom = (y - scale) * 0.5f + 0.5f;
        top = (y + scale) * 0.5f + 0.5f;
        var camera = targetCamera;
        projectionMatrix = CameraExt.CreatePerspectiveTransform(camera.fieldOfView, aspect, camera.near, camera.far, left, right, bottom, top);
        if (!camera.orthographic) camera.Projection = projectionMatrix * GetRollMatrix(-angle);
    }

    /// <summary>Rotates the projected image around its centre without distorting it.</summary>
    Matrix4x4 GetRollMatrix(float degrees) =>
        Matrix4x4.CreateScale(aspect, 1, 1) * Matrix4x4.CreateRotationZ(degrees * Rotations.ToRadians) * Matrix4x4.CreateScale(1 / aspect, 1, 1);

    // ---- conversion between the screen and the full image

    /// <summary>Converts a viewport point, from 0 to 1, to the full image.</summary>
    public Vector2 ViewportToWorldPoint(Vector2 p) => ToFullImage(new Vector2((2 * p.X - 1) * aspect, 2 * p.Y - 1));

    public Vector2 WorldToViewportPoint(Vector2 p)
    {
        foreach (var transform in stack) p = transform.FromParent(p);
        return new Vector2(p.X / aspect * 0.5f + 0.5f, p.Y * 0.5f + 0.5f);
    }

    /// <summary>Applies all transforms, or only those outside <paramref name="from"/>.</summary>
    internal Vector2 ToFullImage(Vector2 p, ViewboxTransform from = null)
    {
        for (int i = (from == null ? stack.Count : stack.IndexOf(from)) - 1; i >= 0; i--) p = stack[i].ToParent(p);
        return p;
    }

    internal Vector2 FromFullImage(Vector2 p, ViewboxTransform to)
    {
        for (int i = 0; stack[i] != to; i++) p = stack[i].FromParent(p);
        return p;
    }
}
