namespace Clv;

/// <summary>The truck on the barge, with running engine and hazard lights.</summary>
public class SiloTruck : FlashingVehicle
{
    public GlowSprite[] hazards = [];
    public float rumbleAmplitude = 1;

    protected override float ShakeAmplitude => rumbleAmplitude;

    protected override void SetHazardLights(float strength)
    {
        foreach (var hazard in hazards) hazard.intensity = Math.Clamp(strength, 0, 1);
    }
}
