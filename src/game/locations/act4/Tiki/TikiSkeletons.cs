namespace Clv;

/// <summary>Shows the dancing skeletons while Raverav points the flashlight roughly at them.</summary>
public class TikiSkeletons : VexelBehavior
{
    const float MinVisibleIntensity = 0.001f;

    public Renderer[] skeletonRenderers = [];
    public Light skeletonLight;
    /// <summary>The angle to Raverav's heading in degrees, and the distance in metres, at which the light has faded out.</summary>
    public float spread = 1, maxDistance = 1;
    public float intensity, smoothing;

    float intensityVelocity;

    protected override void LateUpdate()
    {
        var raverav = TikiRaverav.main;
        var offset = node.Position - raverav.node.Position;
        float angle = Rotations.Angle((offset with { Y = 0 }).Normalized(), (raverav.node.Forward with { Y = 0 }).Normalized());
        float target = raverav.weight * (1 - Math.Clamp(angle / spread, 0, 1)) * (1 - Math.Clamp(offset.Length() / maxDistance, 0, 1)) * intensity;
        skeletonLight.intensity = Maths.DampedSpring(skeletonLight.intensity, target, ref intensityVelocity, smoothing);
        bool isVisible = skeletonLight.intensity > MinVisibleIntensity;
        if (isVisible == skeletonLight.enabled) return;
        skeletonLight.enabled = isVisible;
        foreach (var renderer in skeletonRenderers) renderer.enabled = isVisible;
    }
}
