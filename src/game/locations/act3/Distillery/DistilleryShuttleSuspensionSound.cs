namespace Clv;

/// <summary>The sound of the shuttle's suspension on uneven ground.</summary>
public class DistilleryShuttleSuspensionSound : VexelBehavior
{
    public float baseVolume = 0.6f;

    protected override void Update()
    {
        var cart = DistilleryShuttle.main;
        myAudioSource.volume = MathF.Abs(cart.normalizedSpeed) * 0.5f * (MathF.Abs(cart.suspensionPitch) + MathF.Abs(cart.suspensionRoll)) * baseVolume;
    }
}
