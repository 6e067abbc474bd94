namespace Clv;

/// <summary>Shows once more, upside down, whatever stands beside it below the same node. Its own node is turned over: <c>scale="1 -1 1"</c>.</summary>
public class WaterMirror : VexelBehavior
{
    /// <summary>For what moves within its node.</summary>
    public bool isDynamic;
    /// <summary>Far away or small: nobody would see its edges in the water.</summary>
    public bool omitLines;
    /// <summary>For faces, those that shine, lines, and light in the air.</summary>
    public Material surfaceMaterial, glowMaterial, lineMaterial, lightMaterial;
    readonly List<(Renderer thing, Renderer picture)> pairs = [];

    protected override void Start()
    {
        surfaceMaterial ??= Resources.Find<Material>("Mirrored");
        glowMaterial ??= Resources.Find<Material>("MirroredGlow");
        lineMaterial ??= Resources.Find<Material>("MirroredLine");
        lightMaterial ??= Resources.Find<Material>("MirroredLight");
        foreach (var thing in node.Parent.GetAllInChildren<Renderer>())
            if (thing is not BlobShadow && !Within(thing.node)) pairs.Add((thing, Picture(thing)));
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
        var picture = (Renderer)new Node(thing.name, node).Add(new Renderer { mesh = thing.mesh, neverCulled = thing is SkinnedMesh });
        var materials = new List<Material>();
        for (int i = 0; i < thing.mesh?.parts.Count; i++)
        {
            var own = thing.SharedMaterials.Count > 0 ? thing.SharedMaterials[Math.Min(i, thing.SharedMaterials.Count - 1)] : null;
            materials.Add(own?.shader switch
            {
                null or "Shadow" or "Parking/MirroredLight" => null,
                "Glow" => lightMaterial,
                // The line around somebody would cost as much as he himself, and nobody looks for it there.
                _ when thing.mesh.parts[i].primitive is Primitive.Lines or Primitive.LineStrip => omitLines || thing is SkinnedMesh ? null : lineMaterial,
                _ => own.GetFloat("_Emit") >= 1 ? glowMaterial : surfaceMaterial,
            });
        }
        picture.SetSharedMaterials(materials);
        return picture;
    }

    protected override void LateUpdate()
    {
        if (!isDynamic) return;
        foreach (var (thing, picture) in pairs) Place(thing, picture);
    }

    void Place(Renderer thing, Renderer picture)
    {
        var above = node.Parent;
        picture.enabled = thing.IsActiveAndEnabled;
        picture.mesh = thing.mesh;
        picture.node.LocalPosition = above.PointToLocal(thing.node.Position);
        picture.node.LocalRotation = Quaternion.Normalize(Quaternion.Inverse(above.Rotation) * thing.node.Rotation);
        picture.node.LocalScale = thing.node.WorldScale / above.WorldScale;
    }
}
