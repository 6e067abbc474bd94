using System.Numerics;

namespace Engine;

public enum ClearMode { Colour, Depth, Nothing }

/// <summary>An eye. Its projection may be given outright; whoever asks where things are on screen gets the same answer as the picture.</summary>
public class Camera : Component
{
    /// <summary>Cameras draw from low to high.</summary>
    public float order;
    public int mask = -1;
    public ClearMode clearMode = ClearMode.Colour;
    public Colour background = Colour.Black;
    /// <summary>From top to bottom, in degrees.</summary>
    public float fieldOfView = 60;
    public float near = 0.1f, far = 1000;
    public bool orthographic;
    /// <summary>Half the height of what an orthographic camera sees.</summary>
    public float size = 5;
    /// <summary>The part of the target that it fills, from 0 to 1; may lie partly outside.</summary>
    public Rect viewport = new(0, 0, 1, 1);
    public RenderTarget target;
    /// <summary>What it sees lies on one plane and is drawn in the order in which it stands in the scene.</summary>
    public bool is2D;
    float? forcedAspect;
    Matrix4x4? given;

    /// <summary>The enabled camera on a node tagged "MainCamera".</summary>
    public static Camera Main => Cameras.Main;
    public static IReadOnlyList<Camera> All => Cameras.All;

    /// <summary>Width to height, of the display unless it has been set.</summary>
    public float aspect
    {
        get => forcedAspect ?? (target != null ? target.width / (float)target.height : Devices.Display.Width * viewport.Width / (Devices.Display.Height * viewport.Height));
        set => forcedAspect = value;
    }

    /// <summary>For row vectors, depth from -1 to 1, looking down -z. Setting it keeps it until it is reset.</summary>
    public Matrix4x4 Projection
    {
        get => given ?? DefaultProjection;
        set => given = value;
    }
    public void ResetProjection() => given = null;

    /// <summary>What the lens alone would project, whatever has been given.</summary>
    public Matrix4x4 DefaultProjection => orthographic
        ? Orthographic(-size * aspect, size * aspect, -size, size, near, far)
        : Perspective(fieldOfView, aspect, near, far);

    /// <summary>From the world to the camera's own frame, which looks down -z.</summary>
    public Matrix4x4 View
    {
        get
        {
            var place = Matrix4x4.CreateFromQuaternion(node.Rotation);
            place.Translation = node.Position;
            Matrix4x4.Invert(place, out var view);
            return view * Matrix4x4.CreateScale(1, 1, -1);
        }
    }

    public static Matrix4x4 Perspective(float fieldOfView, float aspect, float near, float far)
    {
        float top = near * MathF.Tan(fieldOfView * Rotations.ToRadians / 2);
        return Frustum(-top * aspect, top * aspect, -top, top, near, far);
    }

    /// <summary>An off-centre view through a window at the near distance.</summary>
    public static Matrix4x4 Frustum(float left, float right, float bottom, float top, float near, float far) => new(
        2 * near / (right - left), 0, 0, 0,
        0, 2 * near / (top - bottom), 0, 0,
        (right + left) / (right - left), (top + bottom) / (top - bottom), -(far + near) / (far - near), -1,
        0, 0, -2 * far * near / (far - near), 0);

    public static Matrix4x4 Orthographic(float left, float right, float bottom, float top, float near, float far) => new(
        2 / (right - left), 0, 0, 0,
        0, 2 / (top - bottom), 0, 0,
        0, 0, -2 / (far - near), 0,
        -(right + left) / (right - left), -(top + bottom) / (top - bottom), -(far + near) / (far - near), 1);

    /// <summary>x and y from 0 to 1 across the picture, z the distance along the view; behind the camera z is negative.</summary>
    public Vector3 WorldToViewport(Vector3 point)
    {
        var seen = Vector4.Transform(Vector4.Transform(new Vector4(point, 1), View), Projection);
        float depth = Vector3.Dot(point - node.Position, node.Forward);
        float w = MathF.Abs(seen.W) < 1e-9f ? 1e-9f : seen.W;
        return new Vector3(seen.X / w / 2 + 0.5f, seen.Y / w / 2 + 0.5f, depth);
    }

    public Ray ViewportRay(Vector2 point)
    {
        Matrix4x4.Invert(View * Projection, out var back);
        var near = Unproject(-1);
        var far = Unproject(1);
        return new Ray(near, (far - near).Normalized());

        Vector3 Unproject(float depth)
        {
            var p = Vector4.Transform(new Vector4(point.X * 2 - 1, point.Y * 2 - 1, depth, 1), back);
            return new Vector3(p.X, p.Y, p.Z) / p.W;
        }
    }

    /// <summary>Whether something that it draws lies on the way from one point to another. People don't count, nor what one of them carries.</summary>
    public bool IsOccluded(Vector3 from, Vector3 to, Node carrier)
    {
        var way = Bounds.Between(Vector3.Min(from, to), Vector3.Max(from, to));
        foreach (var renderer in Cameras.Renderers)
            if (Draws(renderer) && renderer.CanHide && renderer.Bounds.Intersects(way) && renderer.Hides(to, from) && !Carries(carrier, renderer.node)) return true;
        return false;
    }

    static bool Carries(Node carrier, Node node)
    {
        while (node != null && node != carrier) node = node.Parent;
        return node != null;
    }

    bool Draws(Renderer renderer) => renderer.IsVisible && (mask & 1 << renderer.node.layer) != 0;

    /// <summary>The point of the world at that place of the picture and that distance along the view.</summary>
    public Vector3 ViewportToWorld(Vector3 point)
    {
        var ray = ViewportRay(new Vector2(point.X, point.Y));
        var forward = node.Forward;
        float along = Vector3.Dot(ray.Direction, forward);
        return ray.GetPoint((point.Z - Vector3.Dot(ray.Origin - node.Position, forward)) / along);
    }

    /// <summary>The pixels of its target that it fills.</summary>
    public Rect PixelRect
    {
        get
        {
            float width = target?.width ?? Devices.Display.Width, height = target?.height ?? Devices.Display.Height;
            return new Rect(viewport.X * width, viewport.Y * height, viewport.Width * width, viewport.Height * height);
        }
    }

    /// <summary>Whether a box may be in sight.</summary>
    public bool Sees(Bounds box) => new Frustum(this).Intersects(box);

    protected internal override void OnActivated() => Cameras.Add(this);
    protected internal override void OnDeactivated() => Cameras.Remove(this);
}
