/*
 * Derives the pitch and volume of a running motor from the pew's velocity in each LateUpdate,
 * while the pew's start and stop events play separate sounds.
 */
namespace Clv;

/// <summary>The sound of the pew's motor.</summary>
public class DistilleryPewSound : VexelBehavior
{
    public Sound startup, shutdown;
    public float startupSoundVolume = 0.2f, shutdownSoundVolume = 0.5f;
    public float engine, engineVelocity;

    protected override void Start()
    {
        EventManager.AddEventListener("pew-started", () => AudioManager.PlayClip(startup, false, startupSoundVolume));
        EventManager.AddEventListener("pew-stopped", () => AudioManager.PlayClip(shutdown, false, shutdownSoundVolume));
    }

    protected override void LateUpdate()
    {
        // The pew's top speed of 2 gives 1, in either direction.
        float speed = MathF.Abs(0.5f * DistilleryPew.main.elevationVelocity);
        engine = Maths.DampedSpring(engine, speed, ref engineVelocity, 0.25f);
        myAudioSource.pitch = 0.5f + 0.5f * Math.Clamp(engine, 0, 1);
        // Full volume is reached at an engine value of 0.05, so mostly the pitch tells the speed.
        myAudioSource.volume = Lerp.EaseInOut(0, 0.5f, engine, 0, 0.05f);
        if (myAudioSource.volume == 0) myAudioSource.Stop();
        else if (!myAudioSource.IsPlaying)
        {
            myAudioSource.time = 0;
            myAudioSource.Play();
        }
    }
}
