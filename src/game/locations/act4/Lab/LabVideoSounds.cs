/*
 * Plays pops as one-shots, and the hum on a source of its own. Update moves the hum's volume
 * towards lowHumVolume all the time, so StartHum only has to set the louder initial volume and the
 * fade follows.
 */
namespace Clv;

/// <summary>The sounds of the tape: a hum that becomes quieter, and a pop for each glitch.</summary>
public class LabVideoSounds : VexelBehavior
{
    [Singleton] public static LabVideoSounds main;

    public SoundSource humSource;
    public Sound popClip;
    public float popVolume = 1, initialHumVolume = 0.5f, lowHumVolume = 0.25f;
    /// <summary>Volume per second.</summary>
    public float humFadeSpeed = 0.125f;

    protected override void Start()
    {
        // The strength of the glitch is read when the event arrives, and scales the volume.
        EventManager.AddEventListener("analog-video-glitch", () => AudioManager.main.PlayOneShot(popClip, AnalogVideo.main.glitch * popVolume));
        EventManager.AddEventListener("hum-on", StartHum);
        EventManager.AddEventListener("hum-off", humSource.Stop);
    }

    void StartHum()
    {
        humSource.Stop();
        // With the default values, the hum falls from 0.5 to 0.25 in two seconds.
        humSource.volume = initialHumVolume;
        humSource.Play();
    }

    public void Pop() => AudioManager.main.PlayOneShot(popClip, popVolume);

    protected override void Update() => humSource.volume = Motion.MoveTowards(humSource.volume, lowHumVolume, humFadeSpeed * Clock.Delta);
}
