/*
 * Smooths the shuttle's relative speed each frame into one value that drives pitch and volume, and
 * reuses that volume as vibration strength while a fully boarded shuttle moves.
 */
namespace Clv;

/// <summary>Sound and gamepad vibration of the shuttle's motor.</summary>
public class DistilleryShuttleEngineSound : VexelBehavior
{
    public float baseVolume = 0.5f, minVolume, maxVolume = 1, minPitchFactor = 0.6f, maxPitchFactor = 1.4f;
    public float engineNormalized, engineNormalizedVelocity;

    protected override void Start()
    {
        // Update merely stops renewing the vibration once the shuttle idles, so these events have
        // to end it.
        EventManager.AddEventListener("shuttle-stopped-moving", StopVibration);
        EventManager.AddEventListener("shuttle-hard-reset", StopVibration);
    }

    static void StopVibration() => Gamepad.Vibrate(0, false);

    protected override void Update()
    {
        var shuttle = DistilleryShuttle.main;
        // Reversing makes the speed negative, hence the absolute value.
        engineNormalized = Maths.AccelerateTowards(engineNormalized, MathF.Abs(shuttle.normalizedSpeed), ref engineNormalizedVelocity, 1);
        myAudioSource.pitch = minPitchFactor + Math.Clamp(engineNormalized, 0, 1) * (maxPitchFactor - minPitchFactor);
        float volume = myAudioSource.volume = Lerp.EaseIn(minVolume, maxVolume, engineNormalized, 0, 0.25f) * baseVolume;
        if (shuttle.haveAllPassengers && !shuttle.idling) Gamepad.Vibrate(0, volume, false);
    }
}
