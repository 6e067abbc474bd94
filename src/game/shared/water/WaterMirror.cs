namespace Clv;

/// <summary>Draws an upside-down copy of the objects below its parent node. Its own node is mirrored: <c>scale="1 -1 1"</c>.</summary>
public class WaterMirror : VexelBehavior
{
    /// <summary>Whether the copies follow their originals, which is needed for objects that move.</summary>
    public bool isDynamic;
    /// <summary>Omits the lines, for distant or small objects whose edges would not be visible in the water.</summary>
    public bool omitLines;
    /// <summary>For faces, glowing faces, lines, and light in the air.</summary>
    public Material surfaceMaterial, glowMaterial, lineMaterial, lightMaterial;
    readonly List<(Renderer original, Renderer reflection)> pairs = [];

    protected override void Start()
    {
        surfaceMaterial ??= Resources.Find<Material>("Mirrored");
        glowMaterial ??= Resources.Find<Material>("MirroredGlow");
        lineMaterial ??= Resources.Find<Material>("MirroredLine");
        lightMaterial ??= Resources.Find<Material>("MirroredLight");
        foreach (var original in node.Parent.GetAllInChildren<Renderer>())
            if (original is not BlobShadow && !IsInMirror(original.node)) pairs.Add((original, CreateReflection(original)));
        foreach (var (original, reflection) in pairs) UpdateReflection(original, reflection);
    }

    bool IsInMirror(Node other)
    {
        for (; other != null; other = other.Parent)
            if (other == node) return true;
        return false;
    }

    Renderer CreateReflection(Renderer original)
    {
        var reflection = (Renderer)new Node(original.name, node).Add(new Renderer { mesh = original.mesh, neverCulled = original is SkinnedMesh });
        var materials = new List<Material>();
        for (int i = 0; i < original.mesh?.Parts.Count; i++)
        {
            var originalMaterial = original.SharedMaterials.Count > 0 ? original.SharedMaterials[Math.Min(i, original.SharedMaterials.Count - 1)] : null;
            materials.Add(originalMaterial?.shader switch
            {
                null or "Shadow" or "Parking/MirroredLight" => null,
                "Glow" => lightMaterial,
                // The outline of a character is hardly visible in the water.
                _ when original.mesh.Parts[i].Primitive is Primitive.Lines or Primitive.LineStrip => omitLines || original is SkinnedMesh ? null : lineMaterial,
                _ => originalMaterial.GetFloat("_Emit") >= 1 ? glowMaterial : surfaceMaterial,
            });
        }
        reflection.SetSharedMaterials(materials);
        return reflection;
    }

    protected override void LateUpdate()
    {
        if (!isDynamic) return;
        foreach (var (original, reflection) in pairs) UpdateReflection(original, reflection);
    }

    void UpdateReflection(Renderer original, Renderer reflection)
    {
        var parent = node.Parent;
        reflection.enabled = original.IsActiveAndEnabled;
        reflection.mesh = original.mesh;
        reflection.node.LocalPosition = parent.PointToLocal(original.node.Position);
        reflection.node.LocalRotation = Quaternion.Normalize(Quaternion.Inverse(parent.Rotation) * original.node.Rotation);
        reflection.node.LocalScale = original.node.WorldScale / parent.WorldScale;
    }
}
