/*
 * Keeps one looping tape sound playing and makes it audible or silent by fading its volume. The
 * start and stop events both go through SwitchTape, which also plays a click and shows a caption.
 */
namespace Clv;

/// <summary>The sounds of the tape recorder, which conversations switch on and off.</summary>
public class DistillerySounds : VexelBehavior
{
    const float FadeDuration = 2;

    public Sound tapeRunningClip, tapeStopClip, tapeStartClip;
    public float tapeRunningVolume = 0.7f, tapeStopVolume = 0.6f, tapeStartVolume = 0.6f;
    public PlayingSound tapeRunningPlayer;

    protected override void Start()
    {
        // The player is read when the event fires, so it may be assigned after this registration.
        EventManager.AddEventListener("start-tape", () => SwitchTape(tapeRunningPlayer.FadeIn(FadeDuration), tapeStartClip, tapeStartVolume, "[tape recorder starts playing]", "Captions.json|23"));
        EventManager.AddEventListener("stop-tape", () => SwitchTape(tapeRunningPlayer.FadeOut(FadeDuration), tapeStopClip, tapeStopVolume, "[tape recorder stops playing]", "Captions.json|24"));
        tapeRunningPlayer = AudioManager.PlayClip(tapeRunningClip, true, tapeRunningVolume);
        // The loop is silent until the first start event.
        tapeRunningPlayer.Volume = 0;
    }

    void SwitchTape(IEnumerator<Wait> fade, Sound click, float volume, string caption, string tid)
    {
        // Ends a fade still in progress, or two fades would compete for the same volume when the
        // tape is switched twice within two seconds.
        StopCoroutines();
        StartCoroutine(fade);
        AudioManager.PlayClip(click, false, volume);
        Subtitler.main.LocAndShowCaption(caption, tid);
    }
}
