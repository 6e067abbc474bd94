/*
 * One event begins the guitar loop and gives it a volume to fade up to, and another sets that
 * target to 0. Update hands the fading to the loop each frame; without it, the targets would have
 * no effect.
 */
namespace Clv;

/// <summary>A guitar beside the road.</summary>
public class OverworldGuitarPlayerSounds : VexelBehavior
{
    public Sound guitarSound;
    readonly FadingLoop guitar = new(1);

    protected override void Start()
    {
        EventManager.AddEventListener("play-guitar-sound", () =>
        {
            guitar.Begin(guitarSound);
            guitar.TargetVolume = 0.4f;
            Subtitler.main.LocAndShowCaption("[absent-minded guitar strumming]", "Captions.json|17");
        });
        EventManager.AddEventListener("fade-out-guitar-sound", () => guitar.TargetVolume = 0);
    }

    protected override void Update() => guitar.UpdateVolumeUntilSilent();
}
