namespace Clv;

/// <summary>Plays the sounds of a kitchen while the lights are off, and pauses all sounds that need electricity.</summary>
public class StorageKitchenAmbience : VexelBehavior
{
    public Sound sound;
    public float volume = 0.8f;
    PlayingSound kitchen;

    static IEnumerable<PlayingSound> Powered => AudioManager.main.sounds.Where(s => s.tags.Contains(StorageAudio.Power));

    protected override void Start()
    {
        EventManager.AddEventListener("lights-off", () =>
        {
            foreach (var machine in Powered) machine.Pause();
            kitchen = AudioManager.PlayClip(sound, true, volume);
            StartCoroutine(kitchen.FadeIn(7));
        });
        EventManager.AddEventListener("lights-on", () =>
        {
            foreach (var machine in Powered) machine.UnPause();
            if (kitchen != null) StartCoroutine(kitchen.FadeOut(1));
        });
    }
}
