namespace Clv;

/// <summary>A glow that appears when the flashlight points at it.</summary>
public class ExchangeFlashlightGlow : GlowSprite
{
    /// <summary>Optional light that shines in proportion to the glow.</summary>
    public Light bouncedLight;
    /// <summary>Largest angle between the beam and this object at which the glow appears, as a fraction of 180 degrees.</summary>
    public float spotlightSpread = 0.25f;
    public float spotlightDistanceFactor = 1;
    public float smoothing = 0.01f;
    public float targetIntensity;

    List<float> initialValues = [];
    float initialBounce, velocity;

    protected override void Create()
    {
        initialValues = myRenderer.Materials.ConvertAll(m => m.GetFloat(materialProperty));
        initialBounce = bouncedLight.OrNull()?.intensity ?? 0;
    }

    public void SetIntensity(string value) => intensity = Maths.ToFloat(value);

    protected override void LateUpdate()
    {
        base.LateUpdate();
        if (Spotlight.main is not { } light || !light.Exists()) return;
        var fromLight = node.Position - light.node.Position;
        float angleFactor = Lerp.Linear(0, 1, 1 - Rotations.Angle(light.node.Forward, fromLight) / 180, 1 - spotlightSpread, spotlightSpread);
        float distanceFactor = 1 - Math.Clamp(fromLight.Length() / (light.distance * spotlightDistanceFactor), 0, 1);
        targetIntensity = Maths.DampedSpring(targetIntensity, intensity * angleFactor * distanceFactor, ref velocity, smoothing);
        float strength = targetIntensity * Math.Clamp(light.intensity, 0, 1);
        for (int i = 0; i < initialValues.Count; i++) myRenderer.Materials[i].Set(materialProperty, strength * initialValues[i]);
        myRenderer.enabled = strength > 0;
        if (!bouncedLight.Exists()) return;
        bouncedLight.intensity = strength * initialBounce;
        bouncedLight.enabled = bouncedLight.intensity > 0;
    }
}
