/*
 * Switches between two sounds, the music and the skipping record, which both start silently in
 * Start and are then controlled by volume. Arriving by elevator fades in the skipping, ResetNeedle
 * plays the side once and then returns to the skipping, and OnLeave fades out both. These routines
 * share the flag playing, which they check again after long waits. Volume changes after the start
 * go through StartFade and SetVolume, so that a sound has one running fade at most.
 */
namespace Clv;

/// <summary>A record that skips until the player resets the needle. At the end of the side, it starts to skip again.</summary>
public class BureauRecordPlayer : VexelBehavior
{
    const float Volume = 0.5f, NeedleDelay = 1, SideDuration = 98, FadeDuration = 2;

    public Sound normalRecordPlayerClip, skippingRecordPlayerClip;
    public Actor recordPlayerActor;
    /// <summary>Whether the record can be heard, skipping or not.</summary>
    public bool playing;
    public PlayingSound normalRecordPlayer, skippingRecordPlayer;

    /// <summary>
    /// The latest fade of each sound, kept so that it can be stopped. It may have ended already.
    /// </summary>
    readonly Dictionary<PlayingSound, Coroutine> fades = [];

    protected override void Start()
    {
        EventManager.AddEventListener("elevator-arrive-5", OnArrive);
        EventManager.AddEventListener("reset-record-player", () => StartCoroutine(ResetNeedle()));
        EventManager.AddEventListener("elevator-select", () => StartCoroutine(OnLeave()));
        EventManager.AddEventListener("start-pipe-organ", () => recordPlayerActor.suppress = true);
        EventManager.AddEventListener("stop-pipe-organ", () => recordPlayerActor.suppress = false);
        normalRecordPlayer = StartSilently(normalRecordPlayerClip);
        skippingRecordPlayer = StartSilently(skippingRecordPlayerClip);
    }

    static PlayingSound StartSilently(Sound clip)
    {
        var sound = AudioManager.PlayClip(clip, true, Volume);
        sound.Volume = 0;
        return sound;
    }

    void OnArrive()
    {
        // Arriving again while the record is heard must not restart the skipping or interrupt the
        // music.
        if (playing) return;
        playing = true;
        SetVolume(normalRecordPlayer, 0);
        StartFade(skippingRecordPlayer, s => s.FadeIn(0.1f));
        SetSkipping(true);
    }

    IEnumerator<Wait> ResetNeedle()
    {
        playing = true;
        StartFade(skippingRecordPlayer, s => s.FadeOut(0.25f));
        // The skipping is gone after 0.25 seconds, which leaves about 0.75 seconds of silence
        // before the music.
        yield return new PausableWaitForSeconds(NeedleDelay);
        // The sound has been running silently, so it is restarted to begin at the start of the
        // side.
        normalRecordPlayer.Stop();
        normalRecordPlayer.Play();
        SetVolume(normalRecordPlayer, Volume);
        SetVolume(skippingRecordPlayer, 0);
        SetSkipping(false);
        // The needle delay counts towards the side: 1 + 97 = 98 seconds after the reset, the
        // skipping returns.
        yield return new PausableWaitForSeconds(SideDuration - NeedleDelay);
        // If the player has left by then, the skipping must not fade in.
        if (!playing) yield break;
        StartFade(normalRecordPlayer, s => s.FadeOut(FadeDuration));
        skippingRecordPlayer.Stop();
        skippingRecordPlayer.Play();
        StartFade(skippingRecordPlayer, s => s.FadeIn(FadeDuration));
        SetSkipping(true);
    }

    IEnumerator<Wait> OnLeave()
    {
        if (!playing) yield break;
        playing = false;
        StartFade(normalRecordPlayer, s => s.FadeOut(FadeDuration));
        StartFade(skippingRecordPlayer, s => s.FadeOut(FadeDuration));
        yield return new PausableWaitForSeconds(FadeDuration);
        // If the record was started again during the fade, its volumes must be left alone.
        if (playing) yield break;
        SetVolume(normalRecordPlayer, 0);
        SetVolume(skippingRecordPlayer, 0);
    }

    void SetSkipping(bool skipping)
    {
        // Set before SetActions, so that actions depending on this variable are chosen by the new
        // state.
        GameStateManager.SetGameVar("bureau-record-is-skipping", skipping);
        if (skipping) Subtitler.main.LocAndShowCaption("[record skipping]", "Captions.json|33", -1);
        else Subtitler.main.LocAndShowCaption("[Symphony No. 2 in A flat, “The Ferry”, by Aino Rask]", "Captions.json|32", -1);
        recordPlayerActor.SetActions();
    }

    void StartFade(PlayingSound sound, Func<PlayingSound, IEnumerator<Wait>> createFade)
    {
        // Two fades at once would both write the volume. On first use there is no entry, and
        // nothing is stopped.
        fades.GetValueOrDefault(sound)?.Stop();
        fades[sound] = StartCoroutine(createFade(sound));
    }

    void SetVolume(PlayingSound sound, float volume)
    {
        // A fade still running would overwrite the new volume in a later frame.
        fades.GetValueOrDefault(sound)?.Stop();
        sound.Volume = volume;
    }
}
