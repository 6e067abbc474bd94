/*
 * Choir and tape are begun together and crossfaded by changing their target volumes, so the tape
 * is already running, at target 0, when the listener comes closer. SetMix sets both targets and
 * shows the caption for the change. Update applies the volumes and eases the tape's pitch, which
 * is how the tape is heard to run down when it stops.
 */
namespace Clv;

/// <summary>A distant choir that turns out to be a tape recording.</summary>
public class OverworldChurchSounds : VexelBehavior
{
    public Sound chorusSound, tapeSound;
    readonly FadingLoop chorus = new(0.25f), tape = new(1);
    /// <summary>
    /// The pitch that the tape moves towards in Update: 1 while it runs, 0 once it is stopped.
    /// </summary>
    float tapePitch = 1;
    bool heardCloseTape;

    protected override void Start()
    {
        EventManager.AddEventListener("play-church-sound", () =>
        {
            tapePitch = 1;
            chorus.Begin(chorusSound);
            tape.Begin(tapeSound);
            SetMix(0.4f, 0, "[distant choir singing <i>The Light of the World Is Jesus</i>]", 10);
        });
        EventManager.AddEventListener("church-crossfade-to-tape", () =>
        {
            heardCloseTape = true;
            SetMix(0.1f, 0.2f, "[singing gets closer]", 11);
        });
        // The singing can only be said to get more distant after it has been close; before that
        // the caption is null, and SetMix shows none.
        EventManager.AddEventListener("church-crossfade-to-chorus", () => SetMix(0.4f, 0, heardCloseTape ? "[singing gets more distant]" : null, 12));
        EventManager.AddEventListener("church-stop-tape", () =>
        {
            tapePitch = 0;
            // Cuts the choir at once instead of fading it, while SetMix below keeps the tape's
            // target volume, so that its slowing down stays audible.
            if (chorus.PlayingSound != null) chorus.PlayingSound.Volume = 0;
            SetMix(0, tape.TargetVolume, "[tape stops]", 13);
        });
        EventManager.AddEventListener("end-church-scene", () =>
        {
            EventManager.TriggerEvent("restore-road-sounds");
            chorus.End();
            tape.End();
        });
    }

    void SetMix(float chorusVolume, float tapeVolume, string caption, int captionId)
    {
        chorus.TargetVolume = chorusVolume;
        tape.TargetVolume = tapeVolume;
        if (caption != null) Subtitler.main.LocAndShowCaption(caption, "Captions.json|" + captionId);
    }

    protected override void Update()
    {
        chorus.UpdateVolume();
        tape.UpdateVolume();
        // Covers a share of the remaining difference each frame. At 60 frames a second the share
        // is 4/60, so after a stop the pitch goes from 1 to about 0.93, then 0.87, and so on.
        if (tape.PlayingSound != null) tape.PlayingSound.Pitch = Lerp.Linear(tape.PlayingSound.Pitch, tapePitch, 4 * Clock.Delta);
    }
}
