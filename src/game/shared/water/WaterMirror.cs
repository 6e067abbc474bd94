namespace Clv;

/// <summary>Shows once more, upside down, whatever stands beside it below the same node. Its own node is turned over: <c>scale="1 -1 1"</c>.</summary>
public class WaterMirror : VexelBehavior
{
    /// <summary>For what moves within its node.</summary>
    public bool follows;
    /// <summary>Far away or small: nobody would see its edges in the water.</summary>
    public bool plain;
    /// <summary>For faces, those that shine, lines, and light in the air.</summary>
    public Material face, bright, line, light;
    readonly List<(Renderer thing, Renderer picture)> pairs = [];

    protected override void Start()
    {
        face ??= Resources.Find<Material>("Mirrored");
        bright ??= Resources.Find<Material>("MirroredGlow");
        line ??= Resources.Find<Material>("MirroredLine");
        light ??= Resources.Find<Material>("MirroredLight");
        foreach (var thing in node.Parent.GetAllBelow<Renderer>())
            if (thing is not Projector && !Within(thing.node)) pairs.Add((thing, Picture(thing)));
        foreach (var (thing, picture) in pairs) Place(thing, picture);
    }

    bool Within(Node other)
    {
        for (; other != null; other = other.Parent)
            if (other == node) return true;
        return false;
    }

    Renderer Picture(Renderer thing)
    {
        var picture = (Renderer)new Node(thing.name, node).Add(new Renderer { mesh = thing.mesh, neverCulled = thing is Skin });
        var materials = new List<Material>();
        for (int i = 0; i < thing.mesh?.parts.Count; i++)
        {
            var own = thing.SharedMaterials.Count > 0 ? thing.SharedMaterials[Math.Min(i, thing.SharedMaterials.Count - 1)] : null;
            materials.Add(own?.shader switch
            {
                null or "Shadow" or "Parking/MirroredLight" => null,
                "Glow" => light,
                // The line around somebody would cost as much as he himself, and nobody looks for it there.
                _ when thing.mesh.parts[i].primitive is Primitive.Lines or Primitive.LineStrip => plain || thing is Skin ? null : line,
                _ => own.GetFloat("_Emit") >= 1 ? bright : face,
            });
        }
        picture.Share(materials);
        return picture;
    }

    protected override void LateUpdate()
    {
        if (!follows) return;
        foreach (var (thing, picture) in pairs) Place(thing, picture);
    }

    void Place(Renderer thing, Renderer picture)
    {
        var above = node.Parent;
        picture.enabled = thing.IsOn;
        picture.mesh = thing.mesh;
        picture.node.LocalPosition = above.PointToLocal(thing.node.Position);
        picture.node.LocalRotation = Quaternion.Normalize(Quaternion.Inverse(above.Rotation) * thing.node.Rotation);
        picture.node.LocalScale = thing.node.WorldScale / above.WorldScale;
    }
}
