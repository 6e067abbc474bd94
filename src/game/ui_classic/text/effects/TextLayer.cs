/*
 * Repeats a text in a second mesh on a child node, where only the tagged words get a visible
 * material. TextMeta calls Install first, then Interpolate with text whose effect tags have
 * already become numbered material tags. Before each draw, layout, colour and shader values are
 * copied from the source mesh, so that both stay aligned.
 */
using System.Text.RegularExpressions;

namespace Clv.UI.Classic;

/// <summary>Draws the tagged words a second time, with another material, and with another font if there is one.</summary>
public partial class TextLayer : TextEffect
{
    static readonly string[] copiedVectors = ["_Clip", "_Offset"];

    public ScalableFont font;
    public Node obj;
    public BitmapText mesh;

    BitmapText SourceMesh => meta.mesh;

    protected override void Create()
    {
        obj = new Node("Layer", node) { layer = node.layer };
        obj.LocalPosition = default;
        mesh = obj.Add<BitmapText>();
        mesh.neverCulled = true;
    }

    protected override void Start() => (mesh.anchor, mesh.align) = (SourceMesh.anchor, SourceMesh.align);

    public override void Install()
    {
        mesh.font = (font ?? meta.font).Select(TextSettings.scale.GetValueOrDefault(meta.group) + meta.scale);
        // Texture and queue are set on a copy, so the material in the effect's data stays
        // unchanged.
        var layerMaterial = ((Material)effect.data).Copy();
        layerMaterial.texture = mesh.font.Texture;
        if (meta.queue >= 0) layerMaterial.queue = meta.queue;
        // The order matters: Interpolate and Update expect the invisible material at 0 and the
        // layer's at 1.
        mesh.SetSharedMaterials(Resources.Find<Material>("TextNop").Copy(), layerMaterial);
    }

    /// <summary>All other words only take up space here: their material is invisible.</summary>
    public override string Interpolate(string source)
    {
        // With index 2, material tag 2 becomes 1 and tag 3 becomes 0.
        mesh.text = MaterialTag().Replace(source, mark => mark.Groups[1].Value == index.ToString() ? "<material=1>" : "<material=0>");
        return source;
    }

    [GeneratedRegex("<material=([0-9]+)>")]
    private static partial Regex MaterialTag();

    protected override void Update()
    {
        mesh.enabled = SourceMesh.enabled;
        if (meta.queue >= 0) mesh.Materials[1].queue = meta.queue;
    }

    protected override void BeforeDraw(Camera camera)
    {
        (mesh.cell, mesh.lineSpacing, mesh.fallbackFont, mesh.colour) = (SourceMesh.cell, SourceMesh.lineSpacing, SourceMesh.fallbackFont, SourceMesh.colour);
        foreach (var layerMaterial in mesh.Materials)
        {
            foreach (string propertyName in copiedVectors) layerMaterial.Set(propertyName, SourceMesh.material.GetVector(propertyName));
            layerMaterial.Set("_Fade", SourceMesh.material.GetFloat("_Fade"));
        }
    }

    /// <summary>
    /// TextMeta destroys only this component when the tag goes, so the child node must be removed
    /// here.
    /// </summary>
    protected override void OnDestroyed() => obj.Destroy();
}

/// <summary>Text on an old screen, with an afterglow.</summary>
public class TextScreen : TextLayer
{
    protected override void Create()
    {
        // If this is null, Install uses the text's own font.
        font = Resources.Find<ScalableFont>("Terminal", false);
        base.Create();
    }
}
