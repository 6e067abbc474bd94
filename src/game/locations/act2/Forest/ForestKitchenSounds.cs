/*
 * Starts two versions of the outdoor wind at volume 0 and fades in the first one at once. Two
 * events do the rest: "tv-sounds" adds the television, and "hypnosis-sounds" crossfades from the
 * first wind to the second. As both winds are already playing by then, the crossfade only has to
 * change volumes.
 */
namespace Clv;

/// <summary>Plays the wind outside, the song on television, and during the hypnosis the wind in the room.</summary>
public class ForestKitchenSounds : VexelBehavior
{
    public Sound forestAudioClip, compressedForestAudioClip, tvAudioClip;
    public PlayingSound forestPlayer, compressedForestPlayer, tvPlayer;

    protected override void Start()
    {
        forestPlayer = StartSilently(forestAudioClip, 0.3f);
        compressedForestPlayer = StartSilently(compressedForestAudioClip, 1);
        StartCoroutine(forestPlayer.FadeIn(3));
        ShowCaptionAfterDelay(3, "[wind in trees]", "Captions.json|50");
        EventManager.AddEventListener("tv-sounds", StartTelevision);
        EventManager.AddEventListener("hypnosis-sounds", FadeToForest);
    }

    static PlayingSound StartSilently(Sound clip, float volume)
    {
        var sound = AudioManager.PlayClip(clip, true, volume);
        sound.Volume = 0;
        return sound;
    }

    void StartTelevision()
    {
        // A repeated event does not start the song twice. The field is not reset after the
        // fade-out, so the television cannot come back either.
        if (tvPlayer != null) return;
        tvPlayer = StartSilently(tvAudioClip, 0.4f);
        StartCoroutine(tvPlayer.FadeIn(3));
        ShowCaptionAfterDelay(5, "[Vir Uvazozuz Azuvoduv play <i>Da Devu Vurevod Avez</i> on tv]", "Captions.json|21");
    }

    void FadeToForest()
    {
        StartCoroutine(forestPlayer.FadeTo(4, 0.2f));
        StartCoroutine(compressedForestPlayer.FadeIn(4));
        // The hypnosis may begin before the television was started. Its song takes 15 seconds to
        // fade, so it lingers under the wind, which is up after 4.
        if (tvPlayer != null) StartCoroutine(tvPlayer.FadeOut(15));
        ShowCaptionAfterDelay(4, "[wind in trees intensifies]", "Captions.json|51");
    }

    void ShowCaptionAfterDelay(float delay, string text, string tid) => StartCoroutine(TimeUtils.Delay(() => Subtitler.main.LocAndShowCaption(text, tid), delay));
}
