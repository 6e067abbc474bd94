namespace Clv;

/// <summary>A tube that is nearly through, and takes its time.</summary>
public class FloatingGasStationFlicker : VexelBehavior
{
    /// <summary>Rounds a second.</summary>
    public float flickerSpeed = 1;
    /// <summary>How much of the light comes and goes.</summary>
    public float flickerAmplitude = 0.2f;
    public string property = "_Albedo";

    protected override void Update()
    {
        float wave = MathF.Sin(flickerSpeed * Clock.Time * MathF.Tau) * 0.5f + 0.5f;
        myRenderer.material.Set(property, 1 - flickerAmplitude + flickerAmplitude * Math.Clamp(wave, 0, 1));
    }
}
