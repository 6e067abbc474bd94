using System.Numerics;

namespace Engine;

public enum ClearMode { Colour, Depth, Nothing }

/// <summary>Renders the scene from its node. A custom projection also applies to all screen-space queries.</summary>
public class Camera : Component
{
    /// <summary>Cameras with a lower order draw first.</summary>
    public float order;
    public int mask = -1;
    public ClearMode clearMode = ClearMode.Colour;
    public Colour background = Colour.Black;
    /// <summary>Vertical, in degrees.</summary>
    public float fieldOfView = 60;
    public float near = 0.1f, far = 1000;
    public bool orthographic;
    /// <summary>Half the height of an orthographic camera's view, in world units.</summary>
    public float size = 5;
    /// <summary>The part of the target that the camera fills, from 0 to 1. It may lie partly outside.</summary>
    public Rect viewport = new(0, 0, 1, 1);
    public RenderTarget target;
    /// <summary>Whether the camera ignores depth. Set for the camera that draws canvases.</summary>
    public bool is2D;
    float? forcedAspect;
    Matrix4x4? customProjection;

    /// <summary>The enabled camera on a node tagged "MainCamera".</summary>
    public static Camera Main => Cameras.Main;
    public static IReadOnlyList<Camera> All => Cameras.All;

    /// <summary>Width divided by height: that of the <see cref="viewport"/> on the display, or of the whole render target, unless it has been set.</summary>
    public float aspect
    {
        get => forcedAspect ?? (target != null ? target.Width / (float)target.Height : Devices.Display.Width * viewport.Width / (Devices.Display.Height * viewport.Height));
        set => forcedAspect = value;
    }

    /// <summary>For row vectors, with depth from -1 to 1, looking along -z. A projection that was set stays until <see cref="ResetProjection"/>.</summary>
    public Matrix4x4 Projection
    {
        get => customProjection ?? DefaultProjection;
        set => customProjection = value;
    }
    public void ResetProjection() => customProjection = null;

    /// <summary>The projection that applies if none has been set.</summary>
    public Matrix4x4 DefaultProjection => orthographic
        ? CreateOrthographic(-size * aspect, size * aspect, -size, size, near, far)
        : CreatePerspective(fieldOfView, aspect, near, far);

    /// <summary>Transforms from the world to the camera's frame, which looks along -z.</summary>
    public Matrix4x4 View
    {
        get
        {
            var transform = Matrix4x4.CreateFromQuaternion(node.Rotation);
            transform.Translation = node.Position;
            Matrix4x4.Invert(transform, out var view);
            return view * Matrix4x4.CreateScale(1, 1, -1);
        }
    }

    public static Matrix4x4 CreatePerspective(float fieldOfView, float aspect, float near, float far)
    {
        float top = near * MathF.Tan(fieldOfView * Rotations.ToRadians / 2);
        return CreateFrustum(-top * aspect, top * aspect, -top, top, near, far);
    }

    /// <summary>Returns an off-centre perspective projection. The edges are those of the view at the near distance.</summary>
    public static Matrix4x4 CreateFrustum(float left, float right, float bottom, float top, float near, float far) => new(
        2 * near / (right - left), 0, 0, 0,
        0, 2 * near / (top - bottom), 0, 0,
        (right + left) / (right - left), (top + bottom) / (top - bottom), -(far + near) / (far - near), -1,
        0, 0, -2 * far * near / (far - near), 0);

    public static Matrix4x4 CreateOrthographic(float left, float right, float bottom, float top, float near, float far) => new(
        2 / (right - left), 0, 0, 0,
        0, 2 / (top - bottom), 0, 0,
        0, 0, -2 / (far - near), 0,
        -(right + left) / (right - left), -(top + bottom) / (top - bottom), -(far + near) / (far - near), 1);

    /// <summary>Returns x and y from 0 to 1 across the view, and as z the distance along the viewing direction, which is negative behind the camera.</summary>
    public Vector3 WorldToViewport(Vector3 point)
    {
        var projected = Vector4.Transform(Vector4.Transform(new Vector4(point, 1), View), Projection);
        float depth = Vector3.Dot(point - node.Position, node.Forward);
        float w = MathF.Abs(projected.W) < 1e-9f ? 1e-9f : projected.W;
        return new Vector3(projected.X / w / 2 + 0.5f, projected.Y / w / 2 + 0.5f, depth);
    }

    public Ray GetViewportRay(Vector2 point)
    {
        Matrix4x4.Invert(View * Projection, out var inverse);
        var near = Unproject(-1);
        var far = Unproject(1);
        return new Ray(near, (far - near).Normalized());

        Vector3 Unproject(float depth)
        {
            var p = Vector4.Transform(new Vector4(point.X * 2 - 1, point.Y * 2 - 1, depth, 1), inverse);
            return new Vector3(p.X, p.Y, p.Z) / p.W;
        }
    }

    /// <summary>Whether an object that this camera draws lies between two points. Characters, mist, glow and other materials that are drawn late do not count, nor does anything that <paramref name="carrier"/> carries.</summary>
    public bool IsOccluded(Vector3 from, Vector3 to, Node carrier)
    {
        var lineBounds = Bounds.Between(Vector3.Min(from, to), Vector3.Max(from, to));
        foreach (var renderer in Cameras.Renderers)
            if (Draws(renderer) && renderer.CanOcclude && renderer.Bounds.Intersects(lineBounds) && renderer.Occludes(to, from) && !Carries(carrier, renderer.node)) return true;
        return false;
    }

    static bool Carries(Node carrier, Node node)
    {
        while (node != null && node != carrier) node = node.Parent;
        return node != null;
    }

    bool Draws(Renderer renderer) => renderer.IsVisible && (mask & 1 << renderer.node.layer) != 0;

    /// <summary>Returns the point in the world at a position in the view and a distance along the viewing direction.</summary>
    public Vector3 ViewportToWorld(Vector3 point)
    {
        var ray = GetViewportRay(new Vector2(point.X, point.Y));
        var forward = node.Forward;
        float along = Vector3.Dot(ray.Direction, forward);
        return ray.GetPoint((point.Z - Vector3.Dot(ray.Origin - node.Position, forward)) / along);
    }

    /// <summary>The area of its target that the camera fills, in pixels.</summary>
    public Rect PixelRect
    {
        get
        {
            float width = target?.Width ?? Devices.Display.Width, height = target?.Height ?? Devices.Display.Height;
            return new Rect(viewport.X * width, viewport.Y * height, viewport.Width * width, viewport.Height * height);
        }
    }

    /// <summary>Whether a box may be visible.</summary>
    public bool Sees(Bounds box) => new Frustum(this).Intersects(box);

    protected internal override void OnActivated() => Cameras.Add(this);
    protected internal override void OnDeactivated() => Cameras.Remove(this);
}
