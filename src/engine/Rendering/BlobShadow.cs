using System.Numerics;

namespace Engine;

/// <summary>A blob shadow: a soft patch that falls straight down onto floors, slopes and stairs.</summary>
public sealed class BlobShadow : Renderer
{
    /// <summary>Number of corners of the flat patch.</summary>
    const int Sides = 24;
    /// <summary>In metres above the ground, so that ground and shadow do not flicker.</summary>
    const float Lift = 0.015f;
    /// <summary>In metres. Ground that is this close to the node's height counts as level floor.</summary>
    const float FloorTolerance = 0.03f;
    /// <summary>Faces whose normal has a smaller y than this are not ground.</summary>
    const float MinNormalY = 0.3f;

    static readonly List<Vector3> groundTriangles = [], polygonCorners = [];
    static readonly List<int> polygonEnds = [];

    /// <summary>Half the depth of the shadow, in metres.</summary>
    public float size = 0.5f;
    /// <summary>Width of the shadow relative to its depth.</summary>
    public float aspect = 1;
    /// <summary>In metres. Ground is shaded within this distance above and below the node, the further away, the fainter.</summary>
    public float reach = 0.6f;

    (Matrix4x4 transform, float size, float aspect, int ground) lastState;
    /// <summary>Size and aspect of the flat patch, which is used on a level floor and without ground; null while the mesh follows the ground. Only flat patches are drawn together with those of other shadows.</summary>
    (float size, float aspect)? flatPatch;

    public override Bounds Bounds => new(node.Position, new Vector3(size * MathF.Max(aspect, 1) * 1.5f, reach, size * MathF.Max(aspect, 1) * 1.5f) * 2);

    protected internal override void OnActivated()
    {
        base.OnActivated();
        if (SharedMaterials.Count == 0) SetSharedMaterials(Resources.Find<Material>("Shadow"));
        if (mesh != null) return;
        mesh = new Mesh { Name = "Shadow", IsDynamic = true };
        BuildFlatPatch();
    }

    protected internal override void Prepare(Camera camera)
    {
        var currentState = (node.ToWorld, size, aspect, Physics.ChangeCount);
        if (currentState == lastState) return;
        lastState = currentState;
        if (size > 0 && FindGround()) BuildOnGround();
        else BuildFlatPatch();
    }

    void BuildFlatPatch()
    {
        if (flatPatch == (size, aspect)) return;
        flatPatch = (size, aspect);
        var part = ClearMesh();
        mesh.Positions.Add(Axis.Up * Lift);
        mesh.Colours.Add(Colour.White);
        for (int i = 0; i < Sides; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / Sides);
            mesh.Positions.Add(new Vector3(sin * size * aspect, Lift, cos * size));
            mesh.Colours.Add(Colour.White.Faded(0));
            AddTriangle(part, 0, i + 1, (i + 1) % Sides + 1);
        }
        mesh.MarkChanged();
    }

    /// <summary>Cuts the area of the shadow out of the ground's faces. Returns false if all of it is level floor, or if there is no ground.</summary>
    bool FindGround()
    {
        groundTriangles.Clear();
        polygonCorners.Clear();
        polygonEnds.Clear();
        Physics.FindGroundTriangles(Bounds, groundTriangles);
        var (right, forward) = GetAxes();
        float floorArea = 0;
        Span<Vector3> face = stackalloc Vector3[8], clipped = stackalloc Vector3[8];
        for (int i = 0; i < groundTriangles.Count; i += 3)
        {
            if (Vector3.Cross(groundTriangles[i + 1] - groundTriangles[i], groundTriangles[i + 2] - groundTriangles[i]).Normalized().Y < MinNormalY) continue;
            for (int corner = 0; corner < 3; corner++)
            {
                var offset = groundTriangles[i + corner] - node.Position;
                face[corner] = new Vector3(Vector3.Dot(offset, right) / right.LengthSquared(), offset.Y, Vector3.Dot(offset, forward) / forward.LengthSquared());
            }
            int count = ClipFace(face, 3, clipped, 0, 1);
            count = ClipFace(clipped, count, face, 0, -1);
            count = ClipFace(face, count, clipped, 2, 1);
            count = ClipFace(clipped, count, face, 2, -1);
            if (count == 0) continue;
            float area = 0, heightDifference = 0;
            for (int corner = 0; corner < count; corner++)
            {
                Vector3 a = face[corner], b = face[(corner + 1) % count];
                area += a.Z * b.X - a.X * b.Z;
                heightDifference = MathF.Max(heightDifference, MathF.Abs(a.Y));
                polygonCorners.Add(a);
            }
            polygonEnds.Add(polygonCorners.Count);
            if (heightDifference < FloorTolerance) floorArea += area / 2;
        }
        return polygonCorners.Count > 0 && floorArea < 3.99f;
    }

    /// <summary>Cuts off the part of a face that lies beyond one edge of the shadow's area, which reaches from -1 to 1 along each axis.</summary>
    static int ClipFace(ReadOnlySpan<Vector3> face, int count, Span<Vector3> result, int axis, int side)
    {
        int kept = 0;
        for (int i = 0; i < count; i++)
        {
            Vector3 a = face[i], b = face[(i + 1) % count];
            float inside = 1 - a[axis] * side, next = 1 - b[axis] * side;
            if (inside >= 0) result[kept++] = a;
            if (inside * next < 0) result[kept++] = Vector3.Lerp(a, b, inside / (inside - next));
        }
        return kept;
    }

    void BuildOnGround()
    {
        flatPatch = null;
        var part = ClearMesh();
        var (right, forward) = GetAxes();
        int first = 0;
        foreach (int end in polygonEnds)
        {
            for (int i = first; i < end; i++)
            {
                var p = polygonCorners[i];
                float heightFraction = MathF.Min(MathF.Abs(p.Y) / reach, 1);
                mesh.Positions.Add(node.PointToLocal(node.Position + right * p.X + forward * p.Z + Axis.Up * (p.Y + Lift)));
                // Slightly more than 0 at the corner, because to the shader (0, 0) means that there are no texture coordinates.
                mesh.Uv.Add(new Vector4(0.501f + p.X / 2, 0.501f + p.Z / 2, 0, 0));
                mesh.Colours.Add(Colour.White.Faded(1 - heightFraction * heightFraction));
                if (i >= first + 2) AddTriangle(part, first, i - 1, i);
            }
            first = end;
        }
        mesh.MarkChanged();
    }

    /// <summary>Reuses the lists of the mesh, because this may happen in every frame.</summary>
    Mesh.Part ClearMesh()
    {
        var part = mesh.Parts.Count > 0 ? mesh.Parts[0] : new Mesh.Part();
        part.Indices.Clear();
        mesh.Clear();
        mesh.Parts.Add(part);
        return part;
    }

    static void AddTriangle(Mesh.Part part, int a, int b, int c)
    {
        part.Indices.Add(a);
        part.Indices.Add(b);
        part.Indices.Add(c);
    }

    (Vector3 right, Vector3 forward) GetAxes()
    {
        var forward = (node.Forward with { Y = 0 }).Normalized();
        if (forward == Vector3.Zero) forward = Axis.Forward;
        return (Vector3.Cross(Axis.Up, forward) * size * aspect, forward * size);
    }
}
