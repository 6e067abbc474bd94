using System.Runtime.InteropServices;

namespace Ziruvodo.Modern;

/// <summary>Deforms a page and everything on it while it turns. The page bends around the spine, and its free edge leads.</summary>
sealed class TurningPage(Node page, Node spine)
{
    /// <summary>Bend from the spine to the free edge, halfway through the turn. In radians.</summary>
    const float Curl = 0.9f;
    /// <summary>Imitates perspective: a page grows in height by this factor for each unit that it is raised.</summary>
    const float Perspective = 0.3f;
    /// <summary>Distance between a bent page and its text. Large glyphs are flat, and would otherwise cut through the page. From above, the distance is invisible.</summary>
    const float TextDistance = 0.07f;
    /// <summary>Name of the shadow below a page. It stays flat on the pages below, however high the page is.</summary>
    const string ShadowName = "Shade";

    /// <summary>A renderer on the page, with its vertices while the page is flat.</summary>
    sealed class PageElement(Renderer renderer)
    {
        public readonly Renderer Renderer = renderer;
        public readonly List<Vector3> Vertices = [], Normals = [];
        public Mesh Mesh;
        int version;

        /// <summary>Reads the vertices again if other code has changed the mesh: they are flat then.</summary>
        public void ReadMesh()
        {
            if (Mesh == Renderer.mesh && version == Mesh.Version) return;
            Mesh = Renderer.mesh;
            Vertices.Clear();
            Vertices.AddRange(Mesh.Positions);
            Normals.Clear();
            Normals.AddRange(Mesh.Normals);
        }

        public void MarkChanged()
        {
            Mesh.MarkChanged();
            version = Mesh.Version;
        }
    }

    readonly List<PageElement> elements = [];
    bool isFlat = true;

    /// <summary>Turns the page from 0, on the right, to 1, on the left.</summary>
    public void Turn(float turnedFraction, int direction, float width, bool isStiff)
    {
        if (isFlat) CollectElements();
        isFlat = false;
        var bend = new Bend(turnedFraction * MathF.PI, isStiff ? 0 : direction * Curl * MathF.Sin(turnedFraction * MathF.PI) / width, page.LocalPosition.X < 0 ? -1 : 1);
        foreach (var element in elements) BendElement(element, bend);
    }

    public void Flatten()
    {
        if (isFlat) return;
        isFlat = true;
        foreach (var element in elements)
        {
            element.ReadMesh();
            element.Vertices.CopyTo(CollectionsMarshal.AsSpan(element.Mesh.Positions));
            element.Normals.CopyTo(CollectionsMarshal.AsSpan(element.Mesh.Normals));
            element.MarkChanged();
        }
        elements.Clear();
    }

    void CollectElements()
    {
        foreach (var renderer in page.GetAllInChildren<Renderer>(false))
        {
            // A text that has just got its page has no mesh yet. Reading the bounds creates it.
            _ = renderer.Bounds;
            if (renderer.mesh != null) elements.Add(new PageElement(renderer));
        }
    }

    void BendElement(PageElement element, in Bend bend)
    {
        element.ReadMesh();
        var toSpine = element.Renderer.node.ToWorld * spine.ToLocal;
        Matrix4x4.Invert(toSpine, out var fromSpine);
        bool isShadow = element.Renderer.name == ShadowName, isText = element.Renderer is SdfText;
        var vertices = CollectionsMarshal.AsSpan(element.Mesh.Positions);
        var normals = CollectionsMarshal.AsSpan(element.Mesh.Normals);
        for (int i = 0; i < vertices.Length; i++)
        {
            var flat = Vector3.Transform(element.Vertices[i], toSpine);
            var (bent, normal) = bend.BendPoint(flat);
            if (isShadow) bent = new Vector3(bent.X, flat.Y, flat.Z);
            if (isText) bent.Z += normal.Z * TextDistance;
            vertices[i] = Vector3.Transform(bent, fromSpine);
            if (i < normals.Length) normals[i] = Vector3.TransformNormal(normal, fromSpine);
        }
        element.MarkChanged();
    }

    /// <summary>An arc that starts at the spine, with the given angle, and bends with constant curvature.</summary>
    readonly record struct Bend(float Angle, float Curvature, int Side)
    {
        public (Vector3 position, Vector3 normal) BendPoint(Vector3 flat)
        {
            float distance = flat.X * Side, angle = Angle + Curvature * distance;
            var (sin, cos) = MathF.SinCos(angle);
            var arc = MathF.Abs(Curvature) < 0.001f
                ? new Vector2(cos, sin) * distance
                : new Vector2(sin - MathF.Sin(Angle), MathF.Cos(Angle) - cos) / Curvature;
            // The left page is the back of the leaf, so its normals point the other way.
            var outward = new Vector2(-sin, cos) * Side;
            arc -= outward * flat.Z;
            return (new Vector3(arc.X, flat.Y * (1 + Perspective * arc.Y), -arc.Y), new Vector3(outward.X, 0, -outward.Y));
        }
    }
}
