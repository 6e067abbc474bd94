namespace Clv;

/// <summary>Frames a camera's picture after the camera has been placed: a stack of named pans, zooms and turns decides which part of it fills the screen.</summary>
public class Viewbox : VexelBehavior
{
    public static Viewbox main;

    public Action onPreUpdate = () => { }, onPostUpdate = () => { };
    public Camera targetCamera;
    public Matrix4x4 projectionMatrix;
    /// <summary>What fills the screen, within the whole picture: its middle, size and turn in units that go from -1 to 1 up the picture.</summary>
    public Vector2 offset;
    public float scale = 1, angle;
    /// <summary>Its edges before the turn, as shares of the whole picture.</summary>
    public float left, right = 1, bottom, top = 1;

    /// <summary>The outermost first.</summary>
    readonly List<ViewboxTransform> stack = [];
    readonly Dictionary<string, ViewboxTransform> byName = [];

    public IReadOnlyList<ViewboxTransform> Stack => stack;
    public float aspect => targetCamera.aspect;

    protected override void Create()
    {
        targetCamera = myCamera;
        if (targetCamera == Camera.Main) main = this;
    }

    /// <summary>The one of that name, new if there is none. Higher orders frame what lower ones have framed.</summary>
    public ViewboxTransform AddTransform(string name, int order)
    {
        if (GetTransform(name) is { } known) return known;
        var added = byName[name] = new ViewboxTransform(this, name, order);
        int at = stack.FindIndex(t => t.order < order);
        stack.Insert(at < 0 ? stack.Count : at, added);
        return added;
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

    /// <summary>The camera may have changed its lens since.</summary>
    protected override void BeforeCull()
    {
        if (stack.Count > 0) UpdateProjectionMatrix();
    }

    protected override void OnDisabled() => targetCamera.ResetProjection();

    public void UpdateProjectionMatrix()
    {
        offset = Outwards(default);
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
        var lens = targetCamera;
        projectionMatrix = CameraExt.CreatePerspectiveTransform(lens.fieldOfView, aspect, lens.near, lens.far, left, right, bottom, top);
        if (!lens.orthographic) lens.Projection = projectionMatrix * PictureTurn(-angle);
    }

    /// <summary>Turns the finished picture about its middle, true to its shape.</summary>
    Matrix4x4 PictureTurn(float degrees) =>
        Matrix4x4.CreateScale(aspect, 1, 1) * Matrix4x4.CreateRotationZ(degrees * Rotations.ToRadians) * Matrix4x4.CreateScale(1 / aspect, 1, 1);

    // ---- from the picture on the screen to the whole picture, and back

    /// <summary>From a place on the screen, 0 to 1, to units of the whole picture.</summary>
    public Vector2 ViewportToWorldPoint(Vector2 p) => Outwards(new Vector2((2 * p.X - 1) * aspect, 2 * p.Y - 1));

    public Vector2 WorldToViewportPoint(Vector2 p)
    {
        foreach (var transform in stack) p = transform.Inwards(p);
        return new Vector2(p.X / aspect * 0.5f + 0.5f, p.Y * 0.5f + 0.5f);
    }

    /// <summary>Through all transforms, or through those around one of them.</summary>
    internal Vector2 Outwards(Vector2 p, ViewboxTransform from = null)
    {
        for (int i = (from == null ? stack.Count : stack.IndexOf(from)) - 1; i >= 0; i--) p = stack[i].Outwards(p);
        return p;
    }

    internal Vector2 Inwards(Vector2 p, ViewboxTransform to)
    {
        for (int i = 0; stack[i] != to; i++) p = stack[i].Inwards(p);
        return p;
    }
}
