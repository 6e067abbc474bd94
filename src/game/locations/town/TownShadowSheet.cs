/*
 * Draws the meshes of chosen objects once more each frame with a silhouette material, which is
 * told where the lamp and the sheet are. Start sets what stays fixed, the sheet's rectangle and
 * depth, and collects the renderers; LateUpdate passes on what may change and then draws.
 */
namespace Clv;

/// <summary>A sheet on which objects between it and a light throw their silhouettes.</summary>
public class TownShadowSheet : VexelBehavior
{
    public Node lamp;
    /// <summary>Objects below these nodes throw silhouettes.</summary>
    public Node[] shadowCasters = [];
    public Vector2 size = new(4, 2.5f);
    public Material silhouette;

    List<Renderer> casterRenderers;

    protected override void Start()
    {
        // Works on a copy, so the values set here do not reach other users of the material.
        silhouette = silhouette.Copy();
        var corner = node.Position;
        silhouette.Set("_Depth", corner.Z);
        // The node marks the middle of the lower edge. At X 0 and Y 0 with the default size, the
        // rectangle runs from (-2, 0) to (2, 2.5).
        silhouette.Set("_Cloth", new Vector4(corner.X - size.X / 2, corner.Y, corner.X + size.X / 2, corner.Y + size.Y));
        // Collected once, so renderers added below the casters later throw no silhouette.
        casterRenderers = [.. shadowCasters.SelectMany(p => p.GetAllInChildren<Renderer>()).Where(r => r is not BlobShadow)];
    }

    protected override void LateUpdate()
    {
        silhouette.Set("_Lamp", new Vector4(lamp.Position, 0));
        silhouette.Set("_Interval", myRenderer.material.GetFloat("_Interval"));
        foreach (var renderer in casterRenderers)
            if (renderer.IsActiveAndEnabled && renderer.mesh != null) Immediate.Draw(renderer.mesh, renderer.node.ToWorld, silhouette, part: 0);
    }
}
