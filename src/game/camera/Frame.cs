/*
 * Refresh sorts the object into a Subject on creation and caches the nodes, colliders and
 * renderers found then. GetViewportRect picks the measuring method for that subject, which
 * projects world positions through the main camera, updates center and returns the rectangle. The
 * result is kept in rect, and the frame number decides whether it is still valid; the screen and
 * canvas variants only convert it. No measurement is smaller than the size that min takes up at
 * the object's distance.
 */
namespace Clv;

/// <summary>Measures an object's position and size on the screen, once per frame and only when requested.</summary>
public class Frame : VexelBehavior
{
    public enum Subject { Empty, Points, Prop, Creature, Person }

    /// <summary>Minimum width and height, in metres.</summary>
    public Vector2 min;
    public Subject subject;
    /// <summary>The object's centre in world space.</summary>
    public Vector3 center;

    Rect rect;
    int frame = -1;
    Camera cam;
    SkinnedMesh skin;
    List<Node> transforms;
    List<Collider> colliders;
    List<Renderer> renderers;
    NavAgent agent;
    float shoulder;

    /// <summary>
    /// The Frame found may belong to a descendant of t, and then measures only that part of the
    /// object.
    /// </summary>
    public static Frame GetOrCreate(Node t) => t.GetInChildren<Frame>(false) ?? t.Add<Frame>();

    protected override void Create() => Refresh();

    /// <summary>Determines the type of the object: skinned meshes are creatures, or people if they have enough hip, shoulder and head bones.</summary>
    void Refresh()
    {
        transforms = [.. node.GetSelfAndDescendants()];
        colliders = node.GetAllInChildren<Collider>();
        renderers = node.GetAllInChildren<Renderer>();
        skin = node.GetInChildren<SkinnedMesh>();
        frame = -1;
        if (skin == null)
        {
            subject = colliders.Count + renderers.Count > 0 ? Subject.Prop : transforms.Count > 1 ? Subject.Points : Subject.Empty;
            return;
        }
        // Matches parts of names in any case: two hips and two shoulders make 4, a person; two
        // shoulders and a head make 3, a creature.
        int joints = transforms.Sum(t => (NameContains(t, "hip") ? 1 : 0) + (NameContains(t, "shoulder") ? 1 : 0) + (NameContains(t, "head") ? 1 : 0));
        subject = joints > 3 ? Subject.Person : Subject.Creature;
        agent = node.GetInChildren<NavAgent>();
        var arm = transforms.FindLast(t => NameContains(t, "shoulder"));
        // Comes to 0.4 without a shoulder node or a child below it. A child 0.15 away gives 0.7,
        // which GetBodyDimensions halves to a radius of 0.35.
        shoulder = 2 * (arm?.Children.FirstOrDefault()?.LocalPosition.Length() ?? 0) + 0.4f;

        static bool NameContains(Node t, string part) => t.name.Contains(part, StringComparison.OrdinalIgnoreCase);
    }

    /// <summary>In viewport coordinates, from 0 to 1.</summary>
    public Rect GetViewportRect()
    {
        cam = Camera.Main;
        // Without a main camera, the last measured rectangle is returned, however old it is.
        if (frame == Clock.Frame || cam == null) return rect;
        frame = Clock.Frame;
        return rect = subject switch
        {
            Subject.Empty => MeasurePoint(),
            Subject.Points => MeasurePoints(),
            Subject.Prop => MeasureProp(),
            _ => MeasureBody(),
        };
    }

    public Rect GetScreenRect() => GetViewportRect().ToScreen();

    public Rect GetCanvasRect() => ToCanvas(GetViewportRect());

    internal static Rect ToCanvas(Rect r)
    {
        var size = UIUtility.GetCanvasSize();
        return new Rect(r.X * size.X, r.Y * size.Y, r.Width * size.X, r.Height * size.Y);
    }

    /// <summary>Returns the distance from the camera: 0 at the screen layer's near distance, 1 at its far distance. Where the screen layer sets none, those of the camera are used.</summary>
    public float GetNormalizedDepth()
    {
        if (Camera.Main is not { } camera) return 0;
        var layer = ScreenManager.main.OrNull();
        // A near or far of 0 counts as set, while a negative value or a missing layer falls back
        // to the camera. With 2 and 10, a centre at depth 4 gives 0.25; results outside 0 to 1
        // aren't clamped.
        float near = layer?.near is >= 0 and var n ? n : camera.near, far = layer?.far is >= 0 and var f ? f : camera.far;
        return (camera.WorldToViewport(center).Z - near) / (far - near);
    }

    Rect MeasurePoint()
    {
        center = node.Position;
        return GetMinRect(center);
    }

    Rect MeasurePoints()
    {
        // Starting from inverted infinite limits, the first point replaces both.
        Vector2 minPoint = new(float.PositiveInfinity), maxPoint = new(float.NegativeInfinity);
        center = default;
        foreach (var t in transforms)
        {
            var viewportPoint = ToViewportPoint(t.Position);
            minPoint = Vector2.Min(minPoint, viewportPoint);
            maxPoint = Vector2.Max(maxPoint, viewportPoint);
            center += t.Position / transforms.Count;
        }
        return Union(Rect.Between(minPoint, maxPoint), GetMinRect(center));
    }

    Rect MeasureProp()
    {
        var bounds = MergeBounds([.. colliders.Select(c => c.Bounds), .. renderers.Select(r => r.Bounds)]);
        center = bounds.Centre;
        return Union(BoundsUtility.WorldBoundsToViewportRect(bounds, cam), GetMinRect(center));
    }

    Rect MeasureBody()
    {
        var (height, halfHeight, radius) = GetBodyDimensions();
        var footPosition = skin.node.Position;
        center = footPosition + Axis.Up * halfHeight;
        var viewportCentre = ToViewportPoint(center);
        // The projected corner is half the body's size away from the centre, hence the doubling:
        // from (0.5, 0.5) to (0.55, 0.7) gives a size of (0.1, 0.4).
        var bodySize = Vector2.Abs(ToViewportPoint(footPosition + new Vector3(radius, height, 0)) - viewportCentre) * 2;
        var size = Vector2.Max(bodySize, GetMinRect(center).Size);
        return Rect.Between(viewportCentre - size / 2, viewportCentre + size / 2);
    }

    (float height, float halfHeight, float radius) GetBodyDimensions()
    {
        if (agent.Exists()) return (agent.height, agent.height / 2, agent.radius);
        if (colliders.Count > 0)
        {
            var box = GetMergedBounds();
            return (box.Size.Y, box.Extents.Y, MathF.Max(box.Extents.X, box.Extents.Z));
        }
        var body = skin.Bounds;
        // Height counts from the skin's node, taken as the feet, so whatever reaches below it is
        // ignored.
        float top = body.Max.Y - skin.node.Position.Y;
        return (top, top / 2, subject == Subject.Person ? shoulder / 2 : MathF.Max(body.Extents.X, body.Extents.Z));
    }

    public Bounds GetMergedBounds() => MergeBounds(colliders.ConvertAll(c => c.Bounds));

    /// <summary>
    /// Aggregate throws on an empty list, so that case is handled first.
    /// </summary>
    static Bounds MergeBounds(List<Bounds> all) => all.Count == 0 ? default : all.Aggregate((a, b) => a.Including(b));

    public Rect GetMinRect(Vector3 a)
    {
        var viewportPoint = ToViewportPoint(a);
        // Offsets along the camera's own axes keep min facing the viewer, whatever direction the
        // camera looks in.
        var size = Vector2.Abs(ToViewportPoint(a + cam.node.Right * min.X + cam.node.Up * min.Y) - viewportPoint);
        return Rect.Between(viewportPoint - size / 2, viewportPoint + size / 2);
    }

    Vector2 ToViewportPoint(Vector3 point)
    {
        var viewportPoint = cam.WorldToViewport(point);
        return new Vector2(viewportPoint.X, viewportPoint.Y);
    }

    internal static Rect Union(Rect a, Rect b) => Rect.Between(Vector2.Min(a.Min, b.Min), Vector2.Max(a.Max, b.Max));
}
