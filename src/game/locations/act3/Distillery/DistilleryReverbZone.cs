/*
 * Scales the reverb settings by the pew's height, starting from the values read in Start each
 * time, so that the fade does not accumulate and reverses on the way down.
 */
namespace Clv;

/// <summary>Fades out the reverb in the upper quarter of the pew's way.</summary>
public class DistilleryReverbZone : VexelBehavior
{
    const float SilentWetLevel = -10000;

    public ReverbZone reverbZone;
    /// <summary>
    /// Despite their names, initialRoom holds the wet level and initialReverb the delay.
    /// </summary>
    public float initialRoom, initialDecay, initialReverb;

    protected override void Start()
    {
        reverbZone = Get<ReverbZone>();
        (initialRoom, initialDecay, initialReverb) = (reverbZone.wetLevel, reverbZone.decay, reverbZone.delay);
    }

    protected override void LateUpdate()
    {
        float elevation = DistilleryPew.main.elevationNormalized;
        reverbZone.enabled = elevation < 1;
        float surfaceFraction = Math.Clamp(Lerp.EaseInOut(0, 1, elevation, 0.75f, 0.25f), 0, 1);
        reverbZone.decay = initialDecay * (1 - surfaceFraction);
        reverbZone.delay = initialReverb * (1 - surfaceFraction);
        // With an initial level of -1000, a fraction of 0.5 gives -5500.
        reverbZone.wetLevel = MathF.Truncate(initialRoom + surfaceFraction * (SilentWetLevel - initialRoom));
    }
}
