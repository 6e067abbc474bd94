namespace Clv;

/// <summary>Draws an upside-down copy of everything that has the same parent. Its own node is mirrored: <c>scale="1 -1 1"</c>.</summary>
public class WaterMirror : VexelBehavior
{
    /// <summary>Whether the copies follow their originals, which is needed for objects that move.</summary>
    public bool isDynamic;
    /// <summary>Omits the lines, for distant or small objects whose edges would not be visible in the water.</summary>
    public bool omitLines;
    /// <summary>For faces, glowing faces, lines, and light in the air.</summary>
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
                // The outline of a character would cost as much as the character itself, and is hardly visible in the water.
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
