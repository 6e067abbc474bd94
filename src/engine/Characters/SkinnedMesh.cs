using System.Numerics;
using Engine.Characters;

namespace Engine;

/// <summary>Renders a mesh whose vertices follow bones, so that a sleeve bends without gaps. Setting the mesh of another body changes the character's clothes.</summary>
public sealed class SkinnedMesh : Renderer
{
    /// <summary>In metres. Up to this distance from the centre to the upper edge of the view, the outline keeps its full strength.</summary>
    const float SharpAt = 2.4f;

    public Node[] bones = [];
    /// <summary>Transforms from the skin's frame to that of each bone, in the pose in which the mesh was built.</summary>
    public Matrix4x4[] bindPose = [];
    /// <summary>Colour of the outline; transparent for none.</summary>
    public Colour outline = Colour.Clear;
    /// <summary>The mesh as its bones deform it.</summary>
    Mesh worn;
    SkinWeights weights;
    Matrix4x4[] pose = [];
    bool[] facing = [];
    int posed = -1;
    float strength = 1;

    /// <summary>Characters move on, so they do not count as hiding what is behind them.</summary>
    internal override bool CanHide => false;

    /// <summary>Uses the current positions of the bones as bind pose.</summary>
    public void Bind(params Node[] bones)
    {
        this.bones = bones;
        bindPose = Array.ConvertAll(bones, b => node.ToWorld * b.ToLocal);
        Dress();
    }

    /// <summary>Replaces a newly set mesh, which others may use, by one that only this component deforms.</summary>
    void Dress()
    {
        if (mesh == worn || mesh == null) return;
        var body = mesh;
        mesh = worn;
        if (body.skinWeights == null)
        {
            Log.Error($"{this}: the mesh \"{body.name}\" has no skin weights");
            return;
        }
        weights = body.skinWeights;
        worn = new Mesh { name = body.name, isDynamic = true };
        Fit(worn, body);
        mesh = worn;
        facing = new bool[body.parts[0].indices.Count / 3];
        posed = -1;
        strength = 1;
    }

    /// <summary>Copies colours and faces. The outline has vertices of its own, in its own colour.</summary>
    void Fit(Mesh to, Mesh body)
    {
        to.Clear();
        to.skinWeights = weights;
        to.colours.AddRange(body.colours.Take(weights.Vertices.Length));
        to.AddPart(Primitive.Triangles, body.parts[0].indices);
        if (outline.A == 0) return;
        to.colours.AddRange(Enumerable.Repeat(outline, weights.Vertices.Length));
        to.AddPart(Primitive.Lines, body.parts.Count > 1 ? body.parts[1].indices : []);
    }

    /// <summary>The box around all bones, with a margin for the mesh around them.</summary>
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
        Dress();
        // Without a window, no mesh needs to be deformed.
        if (mesh == null || Stage.RenderBackend == null) return;
        if (posed != Clock.Frame) Bake(mesh);
        posed = Clock.Frame;
        if (mesh.parts.Count > 1) DrawAround(camera);
    }

    /// <summary>Draws the outline along all edges where a face that points towards the camera meets one that does not.</summary>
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
        int own = weights.Vertices.Length;
        foreach (var (a, b, face, other) in weights.Edges)
        {
            if (other >= 0 && facing[face] == facing[other]) continue;
            lines.Add(a + own);
            lines.Add(b + own);
        }
        mesh.MarkChanged(false);
    }

    /// <summary>Weakens the outline of distant characters, which would otherwise cover them.</summary>
    void Soften(Camera camera)
    {
        float seen = camera.orthographic ? camera.size : MathF.Abs(camera.WorldToViewport(node.Position).Z) * MathF.Tan(camera.fieldOfView / 2 * Rotations.ToRadians);
        float wanted = Math.Clamp(SharpAt * node.WorldScale.Y / MathF.Max(seen, 0.01f), 0.5f, 1);
        if (MathF.Abs(wanted - strength) < 0.04f) return;
        strength = wanted;
        for (int i = weights.Vertices.Length; i < mesh.colours.Count; i++) mesh.colours[i] = outline.Faded(strength);
    }

    /// <summary>Writes the current pose into a mesh, in the frame of the skin's node.</summary>
    public void Bake(Mesh into)
    {
        Dress();
        if (into.skinWeights != weights) Fit(into, worn);
        if (pose.Length != bones.Length) pose = new Matrix4x4[bones.Length];
        for (int i = 0; i < pose.Length; i++) pose[i] = bindPose[i] * bones[i].ToWorld * node.ToLocal;
        into.positions.Clear();
        foreach (var corner in weights.Vertices)
        {
            var place = Vector3.Transform(corner.Place, pose[corner.Bone]);
            if (corner.Share > 0) place = Vector3.Lerp(place, Vector3.Transform(corner.Place, pose[corner.Other]), corner.Share);
            if (corner.Knee > 0) place = LapCloth.Lay(corner, place, pose);
            into.positions.Add(place);
        }
        if (into.parts.Count > 1)
            for (int i = 0; i < weights.Vertices.Length; i++) into.positions.Add(into.positions[i]);
        // The bounds of its own mesh are computed from the bones.
        into.MarkChanged(into != worn);
    }
}
