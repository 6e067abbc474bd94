namespace Clv;

/// <summary>Plays the sounds of a kitchen while the lights are off, and pauses all sounds that need electricity.</summary>
public class StorageKitchenAmbience : VexelBehavior
{
    public Sound sound;
    public float volume = 0.8f;
    PlayingSound kitchenSound;

    static IEnumerable<PlayingSound> PoweredSounds => AudioManager.main.sounds.Where(s => s.tags.Contains(StorageAudio.PowerTag));

    protected override void Start()
    {
        EventManager.AddEventListener("lights-off", () =>
        {
            foreach (var poweredSound in PoweredSounds) poweredSound.Pause();
            kitchenSound = AudioManager.PlayClip(sound, true, volume);
            StartCoroutine(kitchenSound.FadeIn(7));
        });
        EventManager.AddEventListener("lights-on", () =>
        {
            foreach (var poweredSound in PoweredSounds) poweredSound.UnPause();
            if (kitchenSound != null) StartCoroutine(kitchenSound.FadeOut(1));
        });
    }
}
