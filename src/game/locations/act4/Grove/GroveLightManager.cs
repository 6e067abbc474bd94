namespace Clv;

/// <summary>Dims two lights as they come near each other, because their brightness adds up.</summary>
public class GroveLightManager : VexelBehavior
{
    public float maxIntensity = 2, minIntensity = 1;
    public GroveLight[] lights = [];

    protected override void LateUpdate()
    {
        float range = lights.Average(light => light.myLight.range);
        float distance = Vector3.Distance(lights[0].node.Position, lights[1].node.Position);
        float distanceFraction = MathF.Sqrt(Math.Clamp(distance / range, 0, 1));
        foreach (var light in lights) light.myLight.intensity = float.Lerp(minIntensity, maxIntensity, distanceFraction);
    }
}
