/*
 * Three events set the target volume, its fade speed and, on stopping and leaving, the target
 * pitch; Update then moves the audio source towards them each frame. Only entering calls Play, so
 * leaving relies on the source still running, silently, after the stop.
 */
namespace Clv;

/// <summary>Sound of the motorboat's engine. It fades in while the boat approaches, stops at the dock, and fades out slowly once the boat leaves.</summary>
public class FloatingGasStationMotorboatSound : VexelBehavior
{
    public float baseVolume = 0.5f, pitchShiftSpeed = 1;
    public float volumeFadeSpeed = 2, targetVolume, currentVolume, targetPitch = 1;

    protected override void Start()
    {
        EventManager.AddEventListener("motorboat-enter-sound", OnEnter);
        EventManager.AddEventListener("motorboat-stop-sound", OnStop);
        EventManager.AddEventListener("motorboat-leave-sound", OnLeave);
    }

    void OnEnter()
    {
        myAudioSource.volume = 0;
        myAudioSource.Play();
        // A fade from 0 to 1 takes about 14 seconds at this speed.
        volumeFadeSpeed = 0.07f;
        targetVolume = 1;
    }

    void OnStop()
    {
        AudioEventManager.main.Play("motorboat-engine-stop", 1);
        targetPitch = 0.2f;
        volumeFadeSpeed = 1;
        targetVolume = 0;
    }

    void OnLeave()
    {
        AudioEventManager.main.Play("motorboat-engine-start", 1);
        myAudioSource.volume = baseVolume;
        // Update derives the volume from currentVolume, so without this the engine would stay
        // silent. The pitch itself is not set, so it climbs back gradually.
        currentVolume = targetPitch = 1;
        // The fade from 1 to 0 takes 200 seconds.
        volumeFadeSpeed = 0.005f;
        targetVolume = 0;
    }

    protected override void Update()
    {
        currentVolume = Motion.MoveTowards(currentVolume, targetVolume, volumeFadeSpeed * Clock.Delta);
        myAudioSource.volume = baseVolume * currentVolume;
        myAudioSource.pitch = Motion.MoveTowards(myAudioSource.pitch, targetPitch, pitchShiftSpeed * Clock.Delta);
    }
}
