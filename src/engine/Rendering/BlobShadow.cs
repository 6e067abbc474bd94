using System.Numerics;

namespace Engine;

/// <summary>A blob shadow: soft, it falls straight down, onto whatever ground is there: floors, slopes, stairs.</summary>
public sealed class BlobShadow : Renderer
{
    const int Sides = 24;
    /// <summary>Above the ground, so that the two never fight.</summary>
    const float Lift = 0.015f;
    /// <summary>Ground this near to the node's own height is its floor.</summary>
    const float Level = 0.03f;
    /// <summary>What looks up less than this is a wall.</summary>
    const float Steepest = 0.3f;

    static readonly List<Vector3> ground = [], pieces = [];
    static readonly List<int> ends = [];

    /// <summary>Half the depth of what it covers, and how wide that is beside it.</summary>
    public float size = 0.5f;
    public float aspect = 1;
    /// <summary>How far above and below itself it finds ground; the further away, the fainter.</summary>
    public float reach = 0.6f;

    (Matrix4x4 place, float size, float aspect, int ground) thrown;
    /// <summary>Size and aspect of the round patch that lies on a level floor. Only such patches are drawn together with those of others.</summary>
    (float size, float aspect)? patch;

    public override Bounds Bounds => new(node.Position, new Vector3(size * MathF.Max(aspect, 1) * 1.5f, reach, size * MathF.Max(aspect, 1) * 1.5f) * 2);

    protected internal override void OnActivated()
    {
        base.OnActivated();
        if (SharedMaterials.Count == 0) SetSharedMaterials(Resources.Find<Material>("Shadow"));
        if (mesh != null) return;
        mesh = new Mesh { name = "Shadow", isDynamic = true };
        LieFlat();
    }

    protected internal override void Prepare(Camera camera)
    {
        var now = (node.ToWorld, size, aspect, Physics.ChangeCount);
        if (now == thrown) return;
        thrown = now;
        if (size > 0 && FindGround()) Drape();
        else LieFlat();
    }

    void LieFlat()
    {
        if (patch == (size, aspect)) return;
        patch = (size, aspect);
        var part = Begin();
        mesh.positions.Add(Axis.Up * Lift);
        mesh.colours.Add(Colour.White);
        for (int i = 0; i < Sides; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / Sides);
            mesh.positions.Add(new Vector3(sin * size * aspect, Lift, cos * size));
            mesh.colours.Add(Colour.White.Faded(0));
            Join(part, 0, i + 1, (i + 1) % Sides + 1);
        }
        mesh.MarkChanged();
    }

    /// <summary>Cuts the shadow's square out of the faces below. False where that is all level floor, or nothing.</summary>
    bool FindGround()
    {
        ground.Clear();
        pieces.Clear();
        ends.Clear();
        Physics.FindGroundTriangles(Bounds, ground);
        var (right, ahead) = Axes();
        float floor = 0;
        Span<Vector3> face = stackalloc Vector3[8], rest = stackalloc Vector3[8];
        for (int i = 0; i < ground.Count; i += 3)
        {
            if (Vector3.Cross(ground[i + 1] - ground[i], ground[i + 2] - ground[i]).Normalized().Y < Steepest) continue;
            for (int corner = 0; corner < 3; corner++)
            {
                var off = ground[i + corner] - node.Position;
                face[corner] = new Vector3(Vector3.Dot(off, right) / right.LengthSquared(), off.Y, Vector3.Dot(off, ahead) / ahead.LengthSquared());
            }
            int count = Cut(face, 3, rest, 0, 1);
            count = Cut(rest, count, face, 0, -1);
            count = Cut(face, count, rest, 2, 1);
            count = Cut(rest, count, face, 2, -1);
            if (count == 0) continue;
            float area = 0, away = 0;
            for (int corner = 0; corner < count; corner++)
            {
                Vector3 a = face[corner], b = face[(corner + 1) % count];
                area += a.Z * b.X - a.X * b.Z;
                away = MathF.Max(away, MathF.Abs(a.Y));
                pieces.Add(a);
            }
            ends.Add(pieces.Count);
            if (away < Level) floor += area / 2;
        }
        return pieces.Count > 0 && floor < 3.99f;
    }

    /// <summary>What lies on one side of a line, in shares of the square.</summary>
    static int Cut(ReadOnlySpan<Vector3> face, int count, Span<Vector3> to, int axis, int side)
    {
        int kept = 0;
        for (int i = 0; i < count; i++)
        {
            Vector3 a = face[i], b = face[(i + 1) % count];
            float inside = 1 - a[axis] * side, next = 1 - b[axis] * side;
            if (inside >= 0) to[kept++] = a;
            if (inside * next < 0) to[kept++] = Vector3.Lerp(a, b, inside / (inside - next));
        }
        return kept;
    }

    void Drape()
    {
        patch = null;
        var part = Begin();
        var (right, ahead) = Axes();
        int first = 0;
        foreach (int end in ends)
        {
            for (int i = first; i < end; i++)
            {
                var p = pieces[i];
                float away = MathF.Min(MathF.Abs(p.Y) / reach, 1);
                mesh.positions.Add(node.PointToLocal(node.Position + right * p.X + ahead * p.Z + Axis.Up * (p.Y + Lift)));
                // Just off the corner, which would say that there is no place in a picture.
                mesh.uv.Add(new Vector4(0.501f + p.X / 2, 0.501f + p.Z / 2, 0, 0));
                mesh.colours.Add(Colour.White.Faded(1 - away * away));
                if (i >= first + 2) Join(part, first, i - 1, i);
            }
            first = end;
        }
        mesh.MarkChanged();
    }

    /// <summary>The same lists again: this happens in every frame of a walk uphill.</summary>
    Mesh.Part Begin()
    {
        var part = mesh.parts.Count > 0 ? mesh.parts[0] : new Mesh.Part();
        part.indices.Clear();
        mesh.Clear();
        mesh.parts.Add(part);
        return part;
    }

    static void Join(Mesh.Part part, int a, int b, int c)
    {
        part.indices.Add(a);
        part.indices.Add(b);
        part.indices.Add(c);
    }

    (Vector3 right, Vector3 ahead) Axes()
    {
        var ahead = (node.Forward with { Y = 0 }).Normalized();
        if (ahead == Vector3.Zero) ahead = Axis.Forward;
        return (Vector3.Cross(Axis.Up, ahead) * size * aspect, ahead * size);
    }
}
