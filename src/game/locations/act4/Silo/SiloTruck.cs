namespace Clv;

/// <summary>Has come by water, and stands there as if it had been driven.</summary>
public class SiloTruck : BlinkingVehicle
{
    public GlowSprite[] hazards = [];
    public float rumbleAmplitude = 1;

    protected override float Shake => rumbleAmplitude;

    protected override void Shine(float strength)
    {
        foreach (var hazard in hazards) hazard.intensity = Math.Clamp(strength, 0, 1);
    }
}
