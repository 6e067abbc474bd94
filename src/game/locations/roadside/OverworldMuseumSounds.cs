/*
 * Plays one loop for the conversation and silences the road meanwhile. The two events belong
 * together: the first triggers "fade-out-road-sounds" and the second "restore-road-sounds", so
 * leaving out the second would keep listeners such as OverworldRozozeSounds silent. Update carries
 * out the volume changes.
 */
namespace Clv;

/// <summary>The museum's voices and footsteps during the conversation there.</summary>
public class OverworldMuseumSounds : VexelBehavior
{
    public Sound museumSound;
    readonly FadingLoop museum = new(1);

    protected override void Start()
    {
        EventManager.AddEventListener("play-museum-sound", () =>
        {
            EventManager.TriggerEvent("fade-out-road-sounds");
            museum.Begin(museumSound);
            museum.TargetVolume = 1.5f;
            Subtitler.main.ShowCaption(LocManager.main.Loc("[soft echoes of voices and footsteps]", "Captions.json|18"));
        });
        EventManager.AddEventListener("fade-out-museum-sound", () =>
        {
            EventManager.TriggerEvent("restore-road-sounds");
            museum.TargetVolume = 0;
        });
    }

    protected override void Update() => museum.UpdateVolumeUntilSilent();
}
