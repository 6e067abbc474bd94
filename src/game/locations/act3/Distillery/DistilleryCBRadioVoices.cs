namespace Clv;

/// <summary>Plays the voices of a driver and a dispatcher on the radio. Each line interrupts the previous one.</summary>
public class DistilleryCBRadioVoices : VexelBehavior
{
    public List<Sound> dispatcherClips = [];
    public Sound driverClip1, driverClip2;

    protected override void Start()
    {
        EventManager.AddEventListener("play-driver-1", () => Play(driverClip1));
        EventManager.AddEventListener("play-driver-2", () => Play(driverClip2));
        for (int i = 0; i < dispatcherClips.Count; i++)
        {
            var clip = dispatcherClips[i];
            EventManager.AddEventListener($"play-dispatcher-{i + 1}", () => Play(clip));
        }
        EventManager.AddEventListener("stop-cb-radio", () => myAudioSource.Stop());
    }

    void Play(Sound clip)
    {
        myAudioSource.Stop();
        myAudioSource.clip = clip;
        myAudioSource.Play();
    }
}
