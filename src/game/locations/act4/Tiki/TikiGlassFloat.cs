/*
 * Computes the rotation afresh from the clock in each frame, so no error builds up. The random
 * phase drawn in Start keeps several floats from moving in step.
 */
namespace Clv;

/// <summary>Swings and turns a glass float that hangs from the roof.</summary>
public class TikiGlassFloat : VexelBehavior
{
    public float speed, amplitude, swingSpeed, swingAmplitude;
    float initialTimeOffset;

    protected override void Start() => initialTimeOffset = SharedRandom.Value;

    protected override void Update()
    {
        // The phase is a fraction of a cycle: 0.25 puts both angles a quarter turn ahead.
        double swing = MathF.Tau * (Clock.Time * swingSpeed + initialTimeOffset), spin = MathF.Tau * (Clock.Time * speed + initialTimeOffset);
        node.LocalEuler = new Vector3(swingAmplitude * (2 * MathF.Sin(swing) - 1), amplitude * (2 * MathF.Sin(spin) - 1), swingAmplitude * (2 * MathF.Cos(swing) - 1));
    }
}
