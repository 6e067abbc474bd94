namespace Clv;

/// <summary>The bones of those at the table shine as much as the air around them does. Seen from outside they go out again, all but a leg.</summary>
public class ZadazersKitchenBones : VexelBehavior
{
    const string Albedo = "_Albedo";

    public ZadazersKitchenStaging staging;
    public List<Renderer> bones = [];
    public Renderer leg, legShine;

    protected override void LateUpdate()
    {
        bool outside = staging.state == ZadazersKitchenStagingState.Overview;
        float room = Shine(staging.skeletonGlow), shine = outside ? Shine(staging.skeletonGlowOverview) : room;
        foreach (var bone in bones) bone.material.Set(Albedo, shine);
        float alone = outside ? MathF.Max(room - shine, 0) : 0;
        leg.material.Set(Albedo, 2 * alone);
        legShine.material.Set(Albedo, alone);
    }

    static float Shine(Node glow) => glow.Get<Renderer>().material.GetFloat(Albedo);
}
