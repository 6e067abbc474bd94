using System.Numerics;

namespace Engine;

/// <summary>A corner's place while the figure stands still, and the two bones that carry it.</summary>
public readonly record struct SkinCorner(Vector3 Place, int Bone, int Other = 0, float Share = 0);

/// <summary>A mesh whose corners follow bones, so that a sleeve bends without a gap.</summary>
public sealed class Skin : Renderer
{
    /// <summary>Half the picture's height, in metres, up to which the line keeps its full strength.</summary>
    const float SharpAt = 2.4f;

    public Node[] bones = [];
    public SkinCorner[] corners = [];
    /// <summary>From the skin's own frame to each bone's, as the figure was put together.</summary>
    public Matrix4x4[] rest = [];
    /// <summary>Colour of the line around it; clear for none.</summary>
    public Colour outline = Colour.Clear;
    /// <summary>How many of the first triangles the line runs around.</summary>
    public int outlined = int.MaxValue;
    Matrix4x4[] pose = [];
    (int a, int b, int face, int other)[] edges = [];
    bool[] facing = [];
    int posed = -1;
    float strength = 1;

    /// <summary>Takes the bones as they stand now for the pose in which the corners were given.</summary>
    public void Bind(Node[] bones, SkinCorner[] corners)
    {
        this.bones = bones;
        this.corners = corners;
        rest = Array.ConvertAll(bones, b => node.ToWorld * b.ToLocal);
        mesh.changesOften = true;
        if (outline.A > 0) AddOutline();
        Bake(mesh);
    }

    /// <summary>The line needs corners in its own colour, and to know which faces meet where.</summary>
    void AddOutline()
    {
        var triangles = mesh.parts[0].indices;
        var found = new Dictionary<(int, int), int>();
        for (int i = 0; i < MathF.Min(triangles.Count, outlined * 3f); i++)
        {
            int a = triangles[i], b = triangles[i % 3 == 2 ? i - 2 : i + 1];
            found[(a, b)] = i / 3;
        }
        edges = [.. found.Where(e => e.Key.Item1 < e.Key.Item2 || !found.ContainsKey((e.Key.Item2, e.Key.Item1)))
            .Select(e => (e.Key.Item1, e.Key.Item2, e.Value, found.GetValueOrDefault((e.Key.Item2, e.Key.Item1), -1)))];
        facing = new bool[triangles.Count / 3];
        mesh.colours.AddRange(Enumerable.Repeat(outline, corners.Length));
        mesh.AddPart(Primitive.Lines);
    }

    /// <summary>Around all bones, with room for what they carry.</summary>
    public override Bounds Bounds
    {
        get
        {
            if (bones.Length == 0) return base.Bounds;
            Vector3 min = bones[0].Position, max = min;
            foreach (var bone in bones)
            {
                min = Vector3.Min(min, bone.Position);
                max = Vector3.Max(max, bone.Position);
            }
            var room = new Vector3(0.3f * node.WorldScale.Y);
            return Bounds.Between(min - room, max + room);
        }
    }

    protected internal override void Prepare(Camera camera)
    {
        if (posed != Clock.Frame) Bake(mesh);
        posed = Clock.Frame;
        if (edges.Length > 0) DrawAround(camera);
    }

    /// <summary>The line runs where a face that looks at the camera meets one that does not.</summary>
    void DrawAround(Camera camera)
    {
        var triangles = mesh.parts[0].indices;
        var places = mesh.positions;
        var eye = node.PointToLocal(camera.node.Position);
        var view = node.VectorToLocal(camera.node.Forward);
        for (int i = 0; i < facing.Length; i++)
        {
            var a = places[triangles[i * 3]];
            var normal = Vector3.Cross(places[triangles[i * 3 + 1]] - a, places[triangles[i * 3 + 2]] - a);
            facing[i] = Vector3.Dot(normal, camera.orthographic ? -view : eye - a) > 0;
        }
        Soften(camera);
        var lines = mesh.parts[1].indices;
        lines.Clear();
        foreach (var (a, b, face, other) in edges)
        {
            if (other >= 0 && facing[face] == facing[other]) continue;
            lines.Add(a + corners.Length);
            lines.Add(b + corners.Length);
        }
        mesh.Changed(false);
    }

    /// <summary>Far away the line would be all that one sees: it fades with the size of the figure in the picture.</summary>
    void Soften(Camera camera)
    {
        float seen = camera.orthographic ? camera.size : MathF.Abs(camera.WorldToViewport(node.Position).Z) * MathF.Tan(camera.fieldOfView / 2 * Turns.ToRadians);
        float wanted = Math.Clamp(SharpAt * node.WorldScale.Y / MathF.Max(seen, 0.01f), 0.5f, 1);
        if (MathF.Abs(wanted - strength) < 0.04f) return;
        strength = wanted;
        for (int i = 0; i < corners.Length; i++) mesh.colours[corners.Length + i] = outline.Faded(strength);
    }

    /// <summary>Writes the present pose into a mesh, in the frame of the skin's node.</summary>
    public void Bake(Mesh into)
    {
        if (pose.Length != bones.Length) pose = new Matrix4x4[bones.Length];
        for (int i = 0; i < pose.Length; i++) pose[i] = rest[i] * bones[i].ToWorld * node.ToLocal;
        into.positions.Clear();
        foreach (var corner in corners)
        {
            var place = Vector3.Transform(corner.Place, pose[corner.Bone]);
            if (corner.Share > 0) place = Vector3.Lerp(place, Vector3.Transform(corner.Place, pose[corner.Other]), corner.Share);
            into.positions.Add(place);
        }
        if (edges.Length > 0)
            for (int i = 0; i < corners.Length; i++) into.positions.Add(into.positions[i]);
        // Its own box comes from the bones.
        into.Changed(into != mesh);
    }

    protected internal override void Copied(Component original)
    {
        base.Copied(original);
        (edges, facing) = (((Skin)original).edges, new bool[((Skin)original).facing.Length]);
        var own = new Mesh { name = mesh.name, changesOften = true };
        own.colours.AddRange(mesh.colours);
        foreach (var part in mesh.parts) own.AddPart(part.primitive, part.indices);
        mesh = own;
        Bake(mesh);
    }
}
