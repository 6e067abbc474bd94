namespace Clv;

/// <summary>Makes the bones of the people at the table glow as brightly as the air around them. In the view from outside they fade, all but a leg.</summary>
public class ZadazersKitchenBoneGlow : VexelBehavior
{
    const string Albedo = "_Albedo";

    public ZadazersKitchenStaging staging;
    public List<Renderer> bones = [];
    public Renderer leg, legGlow;
    Renderer air, airOutside;

    protected override void Start()
    {
        air = staging.skeletonGlow.Get<Renderer>();
        airOutside = staging.skeletonGlowOverview.Get<Renderer>();
    }

    protected override void LateUpdate()
    {
        bool outside = staging.state == ZadazersKitchenStagingState.Overview;
        float room = air.material.GetFloat(Albedo), shine = outside ? airOutside.material.GetFloat(Albedo) : room;
        foreach (var bone in bones) Shine(bone, shine);
        float alone = outside ? MathF.Max(room - shine, 0) : 0;
        Shine(leg, 2 * alone);
        Shine(legGlow, alone);
        // Invisible lights need no draw call.
        air.enabled = room > 0;
        airOutside.enabled = outside;
    }

    static void Shine(Renderer thing, float albedo)
    {
        thing.material.Set(Albedo, albedo);
        thing.enabled = albedo > 0;
    }
}
