/*
 * Fades a sound in on "lights-off" and keeps its handle so that "end-flashback" can fade it out;
 * without an earlier "lights-off" the handle is null and nothing happens.
 */
namespace Clv;

/// <summary>What one hears once all lamps are out.</summary>
public class StorageKitchen : VexelBehavior
{
    public Sound sound;
    public float volume = 0.8f;
    PlayingSound kitchen;

    protected override void Start()
    {
        EventManager.AddEventListener("lights-off", () =>
        {
            kitchen = AudioManager.PlayClip(sound, true, volume);
            Run(kitchen.FadeIn(7));
        });
        EventManager.AddEventListener("end-flashback", () =>
        {
            if (kitchen != null) Run(kitchen.FadeOut(1));
        });
    }
}
