namespace Clv;

/// <summary>Plays the wind outside, the song on television, and in the end the wind in the room.</summary>
public class ForestKitchenSounds : VexelBehavior
{
    public Sound forestAudioClip, compressedForestAudioClip, tvAudioClip;
    public PlayingSound forestPlayer, compressedForestPlayer, tvPlayer;

    protected override void Start()
    {
        forestPlayer = Begin(forestAudioClip, 0.3f);
        compressedForestPlayer = Begin(compressedForestAudioClip, 1);
        StartCoroutine(forestPlayer.FadeIn(3));
        Caption(3, "[wind in trees]", "Captions.json|50");
        EventManager.AddEventListener("tv-sounds", SwitchOn);
        EventManager.AddEventListener("hypnosis-sounds", LetTheForestIn);
    }

    static PlayingSound Begin(Sound clip, float volume)
    {
        var sound = AudioManager.PlayClip(clip, true, volume);
        sound.Volume = 0;
        return sound;
    }

    void SwitchOn()
    {
        if (tvPlayer != null) return;
        tvPlayer = Begin(tvAudioClip, 0.4f);
        StartCoroutine(tvPlayer.FadeIn(3));
        Caption(5, "[Vir Uvazozuz Azuvoduv play <i>Da Devu Vurevod Avez</i> on tv]", "Captions.json|21");
    }

    void LetTheForestIn()
    {
        StartCoroutine(forestPlayer.FadeTo(4, 0.2f));
        StartCoroutine(compressedForestPlayer.FadeIn(4));
        if (tvPlayer != null) StartCoroutine(tvPlayer.FadeOut(15));
        Caption(4, "[wind in trees intensifies]", "Captions.json|51");
    }

    void Caption(float after, string text, string tid) => StartCoroutine(TimeUtils.Delay(() => Subtitler.main.LocAndShowCaption(text, tid), after));
}
