using System.Runtime.InteropServices;

namespace Ziruvodo.Modern;

/// <summary>A page on its way over. It bends around the spine, its free edge ahead, and takes along all that lies on it.</summary>
sealed class TurningPage(Node page, Node spine)
{
    const float curl = 0.9f;
    /// <summary>What comes nearer looks higher.</summary>
    const float nearness = 0.3f;
    /// <summary>Large letters cut the bend short: they are drawn as if they lay so far above it. From straight above nobody can tell.</summary>
    const float ink = 0.07f;
    /// <summary>Lies on what is below, however high the page is.</summary>
    const string shade = "Shade";

    /// <summary>Something on the page, as it lies there when the page is flat.</summary>
    sealed class PageElement(Renderer renderer)
    {
        public readonly Renderer renderer = renderer;
        public readonly List<Vector3> corners = [], normals = [];
        public Mesh mesh;
        int version;

        /// <summary>What somebody else has changed meanwhile is flat again.</summary>
        public void Look()
        {
            if (mesh == renderer.mesh && version == mesh.Version) return;
            mesh = renderer.mesh;
            corners.Clear();
            corners.AddRange(mesh.positions);
            normals.Clear();
            normals.AddRange(mesh.normals);
        }

        public void Changed()
        {
            mesh.MarkChanged();
            version = mesh.Version;
        }
    }

    readonly List<PageElement> things = [];
    bool isFlat = true;

    /// <summary>From 0, on the right, to 1, on the left.</summary>
    public void Turn(float turned, int direction, float width, bool isStiff)
    {
        if (isFlat) Collect();
        isFlat = false;
        var bend = new Bend(turned * MathF.PI, isStiff ? 0 : direction * curl * MathF.Sin(turned * MathF.PI) / width, page.LocalPosition.X < 0 ? -1 : 1);
        foreach (var thing in things) Lay(thing, bend);
    }

    public void Flatten()
    {
        if (isFlat) return;
        isFlat = true;
        foreach (var thing in things)
        {
            thing.Look();
            thing.corners.CopyTo(CollectionsMarshal.AsSpan(thing.mesh.positions));
            thing.normals.CopyTo(CollectionsMarshal.AsSpan(thing.mesh.normals));
            thing.Changed();
        }
        things.Clear();
    }

    void Collect()
    {
        foreach (var renderer in page.GetAllInChildren<Renderer>(false))
        {
            // A text that has just been given its page has no letters yet.
            _ = renderer.Bounds;
            if (renderer.mesh != null) things.Add(new PageElement(renderer));
        }
    }

    void Lay(PageElement thing, in Bend bend)
    {
        thing.Look();
        var place = thing.renderer.node.ToWorld * spine.ToLocal;
        Matrix4x4.Invert(place, out var back);
        bool isShade = thing.renderer.name == shade, isText = thing.renderer is SdfText;
        var corners = CollectionsMarshal.AsSpan(thing.mesh.positions);
        var normals = CollectionsMarshal.AsSpan(thing.mesh.normals);
        for (int i = 0; i < corners.Length; i++)
        {
            var flat = Vector3.Transform(thing.corners[i], place);
            var (bent, normal) = bend.At(flat);
            if (isShade) bent = new Vector3(bent.X, flat.Y, flat.Z);
            if (isText) bent.Z += normal.Z * ink;
            corners[i] = Vector3.Transform(bent, back);
            if (i < normals.Length) normals[i] = Vector3.TransformNormal(normal, back);
        }
        thing.Changed();
    }

    /// <summary>An arc that begins at the spine, at an angle, and goes on bending.</summary>
    readonly record struct Bend(float Angle, float Curvature, int Side)
    {
        public (Vector3 place, Vector3 normal) At(Vector3 flat)
        {
            float along = flat.X * Side, angle = Angle + Curvature * along;
            var (sin, cos) = MathF.SinCos(angle);
            var arc = MathF.Abs(Curvature) < 0.001f
                ? new Vector2(cos, sin) * along
                : new Vector2(sin - MathF.Sin(Angle), MathF.Cos(Angle) - cos) / Curvature;
            // Of the two faces of a leaf, the left page's is printed on the back.
            var outward = new Vector2(-sin, cos) * Side;
            arc -= outward * flat.Z;
            return (new Vector3(arc.X, flat.Y * (1 + nearness * arc.Y), -arc.Y), new Vector3(outward.X, 0, -outward.Y));
        }
    }
}
