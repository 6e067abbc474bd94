namespace Clv;

/// <summary>Makes the bones of the people at the table glow as brightly as the air around them. In the view from outside they fade, all but a leg.</summary>
public class ZadazersKitchenBoneGlow : VexelBehavior
{
    const string AlbedoProperty = "_Albedo";

    public ZadazersKitchenStaging staging;
    public List<Renderer> bones = [];
    public Renderer leg, legGlow;
    Renderer insideGlow, overviewGlow;

    protected override void Start()
    {
        insideGlow = staging.skeletonGlow.Get<Renderer>();
        overviewGlow = staging.skeletonGlowOverview.Get<Renderer>();
    }

    protected override void LateUpdate()
    {
        bool isOverview = staging.state == ZadazersKitchenStagingState.Overview;
        float insideAlbedo = insideGlow.material.GetFloat(AlbedoProperty), boneAlbedo = isOverview ? overviewGlow.material.GetFloat(AlbedoProperty) : insideAlbedo;
        foreach (var bone in bones) SetAlbedo(bone, boneAlbedo);
        float legAlbedo = isOverview ? MathF.Max(insideAlbedo - boneAlbedo, 0) : 0;
        SetAlbedo(leg, 2 * legAlbedo);
        SetAlbedo(legGlow, legAlbedo);
        // Invisible glows need no draw call.
        insideGlow.enabled = insideAlbedo > 0;
        overviewGlow.enabled = isOverview;
    }

    static void SetAlbedo(Renderer renderer, float albedo)
    {
        renderer.material.Set(AlbedoProperty, albedo);
        renderer.enabled = albedo > 0;
    }
}
