namespace Clv;

/// <summary>The sound of the shuttle's suspension on uneven ground.</summary>
public class DistilleryShuttleSuspensionSound : VexelBehavior
{
    public float baseVolume = 0.6f;

    protected override void Update()
    {
        var shuttle = DistilleryShuttle.main;
        myAudioSource.volume = MathF.Abs(shuttle.normalizedSpeed) * 0.5f * (MathF.Abs(shuttle.suspensionPitch) + MathF.Abs(shuttle.suspensionRoll)) * baseVolume;
    }
}
