using System.Numerics;

namespace Engine;

/// <summary>A corner's place while the figure stands still, and the two bones that carry it.</summary>
public readonly record struct SkinCorner(Vector3 Place, int Bone, int Other = 0, float Share = 0);

/// <summary>A mesh whose corners follow bones, so that a sleeve bends without a gap.</summary>
public sealed class Skin : Renderer
{
    public Node[] bones = [];
    public SkinCorner[] corners = [];
    /// <summary>From the skin's own frame to each bone's, as the figure was put together.</summary>
    public Matrix4x4[] rest = [];
    Matrix4x4[] pose = [];
    int posed = -1;

    /// <summary>Takes the bones as they stand now for the pose in which the corners were given.</summary>
    public void Bind(Node[] bones, SkinCorner[] corners)
    {
        this.bones = bones;
        this.corners = corners;
        rest = Array.ConvertAll(bones, b => node.ToWorld * b.ToLocal);
        mesh.changesOften = true;
        Bake(mesh);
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
        if (posed == Clock.Frame) return;
        posed = Clock.Frame;
        Bake(mesh);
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
        into.Changed();
    }

    protected internal override void Copied(Component original)
    {
        base.Copied(original);
        var own = new Mesh { name = mesh.name, changesOften = true };
        own.colours.AddRange(mesh.colours);
        foreach (var part in mesh.parts) own.AddPart(part.primitive, part.indices);
        mesh = own;
        Bake(mesh);
    }
}
