namespace Clv;

/// <summary>Lets the brightness of a worn neon tube rise and fall.</summary>
public class FloatingGasStationFlicker : VexelBehavior
{
    /// <summary>In cycles per second.</summary>
    public float flickerSpeed = 1;
    /// <summary>Fraction of the brightness that is lost at the darkest moment.</summary>
    public float flickerAmplitude = 0.2f;
    public string property = "_Albedo";

    protected override void Update()
    {
        float wave = MathF.Sin(flickerSpeed * Clock.Time * MathF.Tau) * 0.5f + 0.5f;
        myRenderer.material.Set(property, 1 - flickerAmplitude + flickerAmplitude * Math.Clamp(wave, 0, 1));
    }
}
