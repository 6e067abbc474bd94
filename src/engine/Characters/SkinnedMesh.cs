using System.Numerics;
using Engine.Characters;

namespace Engine;

/// <summary>Renders a mesh whose vertices follow bones, so that a sleeve bends without gaps. Setting the mesh of another body changes the character's clothes.</summary>
public sealed class SkinnedMesh : Renderer
{
    /// <summary>In metres, measured at a character of normal size. Up to this distance from the centre to the upper edge of the view, the outline keeps its full strength.</summary>
    const float FullOutlineHeight = 2.4f;

    public Node[] bones = [];
    /// <summary>Transforms from the skin's frame to that of each bone, in the pose in which the mesh was built.</summary>
    public Matrix4x4[] bindPose = [];
    /// <summary>Colour of the outline; transparent for none.</summary>
    public Colour outline = Colour.Clear;
    /// <summary>The mesh as its bones deform it.</summary>
    Mesh deformedMesh;
    SkinWeights weights;
    Matrix4x4[] pose = [];
    bool[] facesCamera = [];
    int bakedFrame = -1;
    float outlineStrength = 1;

    /// <summary>False, because characters move.</summary>
    internal override bool CanOcclude => false;

    /// <summary>Uses the current pose of the bones as bind pose.</summary>
    public void Bind(params Node[] bones)
    {
        this.bones = bones;
        bindPose = Array.ConvertAll(bones, b => node.ToWorld * b.ToLocal);
        AdoptMesh();
    }

    /// <summary>Replaces a newly set mesh, which other components may share, by a copy that only this component deforms.</summary>
    void AdoptMesh()
    {
        if (mesh == deformedMesh || mesh == null) return;
        var body = mesh;
        mesh = deformedMesh;
        if (body.skinWeights == null)
        {
            Log.Error($"{this}: the mesh \"{body.Name}\" has no skin weights");
            return;
        }
        weights = body.skinWeights;
        deformedMesh = new Mesh { Name = body.Name, IsDynamic = true };
        CopyTopology(deformedMesh, body);
        mesh = deformedMesh;
        facesCamera = new bool[body.Parts[0].Indices.Count / 3];
        bakedFrame = -1;
        outlineStrength = 1;
    }

    /// <summary>Copies colours and faces. The outline has vertices of its own, in its own colour.</summary>
    void CopyTopology(Mesh target, Mesh body)
    {
        target.Clear();
        target.skinWeights = weights;
        target.Colours.AddRange(body.Colours.Take(weights.Vertices.Length));
        target.AddPart(Primitive.Triangles, body.Parts[0].Indices);
        if (outline.A == 0) return;
        target.Colours.AddRange(Enumerable.Repeat(outline, weights.Vertices.Length));
        target.AddPart(Primitive.Lines, body.Parts.Count > 1 ? body.Parts[1].Indices : []);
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
            var margin = new Vector3(0.3f * node.WorldScale.Y);
            return Bounds.Between(min - margin, max + margin);
        }
    }

    protected internal override void Prepare(Camera camera)
    {
        AdoptMesh();
        // While nothing is drawn, no mesh needs to be deformed.
        if (mesh == null || Stage.RenderBackend == null) return;
        if (bakedFrame != Clock.Frame) Bake(mesh);
        bakedFrame = Clock.Frame;
        if (mesh.Parts.Count > 1) UpdateOutline(camera);
    }

    /// <summary>Draws the outline along edges between a face that points towards the camera and a face that points away, and along open borders.</summary>
    void UpdateOutline(Camera camera)
    {
        var triangles = mesh.Parts[0].Indices;
        var positions = mesh.Positions;
        var cameraPosition = node.PointToLocal(camera.node.Position);
        var view = node.VectorToLocal(camera.node.Forward);
        for (int i = 0; i < facesCamera.Length; i++)
        {
            var a = positions[triangles[i * 3]];
            var normal = Vector3.Cross(positions[triangles[i * 3 + 1]] - a, positions[triangles[i * 3 + 2]] - a);
            facesCamera[i] = Vector3.Dot(normal, camera.orthographic ? -view : cameraPosition - a) > 0;
        }
        UpdateOutlineStrength(camera);
        var lines = mesh.Parts[1].Indices;
        lines.Clear();
        int firstOutlineVertex = weights.Vertices.Length;
        foreach (var (a, b, face, other) in weights.Edges)
        {
            if (other >= 0 && facesCamera[face] == facesCamera[other]) continue;
            lines.Add(a + firstOutlineVertex);
            lines.Add(b + firstOutlineVertex);
        }
        mesh.MarkChanged(false);
    }

    /// <summary>Weakens the outline of distant characters: at full strength, it would cover them.</summary>
    void UpdateOutlineStrength(Camera camera)
    {
        float halfViewHeight = camera.orthographic ? camera.size : MathF.Abs(camera.WorldToViewport(node.Position).Z) * MathF.Tan(camera.fieldOfView / 2 * Rotations.ToRadians);
        float newStrength = Math.Clamp(FullOutlineHeight * node.WorldScale.Y / MathF.Max(halfViewHeight, 0.01f), 0.5f, 1);
        if (MathF.Abs(newStrength - outlineStrength) < 0.04f) return;
        outlineStrength = newStrength;
        for (int i = weights.Vertices.Length; i < mesh.Colours.Count; i++) mesh.Colours[i] = outline.Faded(outlineStrength);
    }

    /// <summary>Writes the current pose into a mesh, in the frame of the skin's node.</summary>
    public void Bake(Mesh target)
    {
        AdoptMesh();
        if (target.skinWeights != weights) CopyTopology(target, deformedMesh);
        if (pose.Length != bones.Length) pose = new Matrix4x4[bones.Length];
        for (int i = 0; i < pose.Length; i++) pose[i] = bindPose[i] * bones[i].ToWorld * node.ToLocal;
        target.Positions.Clear();
        foreach (var vertex in weights.Vertices)
        {
            var position = Vector3.Transform(vertex.Position, pose[vertex.Bone]);
            if (vertex.OtherWeight > 0) position = Vector3.Lerp(position, Vector3.Transform(vertex.Position, pose[vertex.OtherBone]), vertex.OtherWeight);
            if (vertex.KneeBone > 0) position = LapCloth.BendVertex(vertex, position, pose);
            target.Positions.Add(position);
        }
        if (target.Parts.Count > 1)
            for (int i = 0; i < weights.Vertices.Length; i++) target.Positions.Add(target.Positions[i]);
        // The bounds of its own mesh are computed from the bones.
        target.MarkChanged(target != deformedMesh);
    }
}
