/*
 * Amplifies a sine and clamps it, which gives nearly hard on and off phases of equal length.
 */
namespace Clv;

/// <summary>A flashing light on a cabinet.</summary>
public class ZaveriPdpLight : VexelBehavior
{
    const float Steepness = 100;

    public float rate = 1, baseEmit = 1;

    protected override void Update() =>
        myRenderer.material.Set("_Emit", Math.Clamp(Steepness * MathF.Sin(MathF.Tau * rate * Clock.Time), 0, 1) * baseEmit);
}
