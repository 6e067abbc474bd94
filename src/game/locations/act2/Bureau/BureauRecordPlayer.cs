namespace Clv;

/// <summary>A record that skips until the player resets the needle. After one side it starts to skip again.</summary>
public class BureauRecordPlayer : VexelBehavior
{
    const float Volume = 0.5f, Needle = 1, Side = 98, Change = 2;

    public Sound normalRecordPlayerClip, skippingRecordPlayerClip;
    public Actor recordPlayerActor;
    /// <summary>Whether the record can be heard, skipping or not.</summary>
    public bool playing;
    public PlayingSound normalRecordPlayer, skippingRecordPlayer;

    readonly Dictionary<PlayingSound, Coroutine> fades = [];

    protected override void Start()
    {
        EventManager.AddEventListener("elevator-arrive-5", Arrive);
        EventManager.AddEventListener("reset-record-player", () => StartCoroutine(SetRight()));
        EventManager.AddEventListener("elevator-select", () => StartCoroutine(Leave()));
        EventManager.AddEventListener("start-pipe-organ", () => recordPlayerActor.suppress = true);
        EventManager.AddEventListener("stop-pipe-organ", () => recordPlayerActor.suppress = false);
        normalRecordPlayer = Begin(normalRecordPlayerClip);
        skippingRecordPlayer = Begin(skippingRecordPlayerClip);
    }

    static PlayingSound Begin(Sound clip)
    {
        var sound = AudioManager.PlayClip(clip, true, Volume);
        sound.Volume = 0;
        return sound;
    }

    void Arrive()
    {
        if (playing) return;
        playing = true;
        Set(normalRecordPlayer, 0);
        Fade(skippingRecordPlayer, s => s.FadeIn(0.1f));
        Skips(true);
    }

    IEnumerator<Wait> SetRight()
    {
        playing = true;
        Fade(skippingRecordPlayer, s => s.FadeOut(0.25f));
        yield return new PausableWaitForSeconds(Needle);
        normalRecordPlayer.Stop();
        normalRecordPlayer.Play();
        Set(normalRecordPlayer, Volume);
        Set(skippingRecordPlayer, 0);
        Skips(false);
        yield return new PausableWaitForSeconds(Side - Needle);
        if (!playing) yield break;
        Fade(normalRecordPlayer, s => s.FadeOut(Change));
        skippingRecordPlayer.Stop();
        skippingRecordPlayer.Play();
        Fade(skippingRecordPlayer, s => s.FadeIn(Change));
        Skips(true);
    }

    IEnumerator<Wait> Leave()
    {
        if (!playing) yield break;
        playing = false;
        Fade(normalRecordPlayer, s => s.FadeOut(Change));
        Fade(skippingRecordPlayer, s => s.FadeOut(Change));
        yield return new PausableWaitForSeconds(Change);
        if (playing) yield break;
        Set(normalRecordPlayer, 0);
        Set(skippingRecordPlayer, 0);
    }

    void Skips(bool skipping)
    {
        GameStateManager.SetGameVar("bureau-record-is-skipping", skipping);
        if (skipping) Subtitler.main.LocAndShowCaption("[record skipping]", "Captions.json|33", -1);
        else Subtitler.main.LocAndShowCaption("[Symphony No. 2 in A flat, “The Ferry”, by Aino Rask]", "Captions.json|32", -1);
        recordPlayerActor.SetActions();
    }

    void Fade(PlayingSound sound, Func<PlayingSound, IEnumerator<Wait>> way)
    {
        fades.GetValueOrDefault(sound)?.Stop();
        fades[sound] = StartCoroutine(way(sound));
    }

    void Set(PlayingSound sound, float volume)
    {
        fades.GetValueOrDefault(sound)?.Stop();
        sound.Volume = volume;
    }
}
