/*
 * Starts four looping tracks together and from then on only changes their volumes, so a switch
 * between present and past is a crossfade and not a restart. Event listeners registered in Start
 * set target values; Update moves the current values towards them and computes each volume from
 * the fade, the mix of its side and a minimum volume. With the default values only cateNow is
 * heard at first, until the first switch to the past on either side brings in the other three.
 */
namespace Clv;

/// <summary>Mixes four looping tracks: one for the present and one for the past on each side. The conversations switch between them.</summary>
public class GroveMusic : VexelBehavior
{
    public static GroveMusic main;

    public Sound duvoThenClip, duvoNowClip, cateThenClip, cateNowClip;
    /// <summary>Volume of a track while the other track of the same side plays: before the first memory, and from then on.</summary>
    public float initialMinVolume, fullMinVolume = 0.13f;
    public float maxVolume = 1;
    public float panWidth = 0.5f;

    /// <summary>1 is the present, 0 the past.</summary>
    public float duvoMix = 1, duvoMixTarget = 1, cateMix = 1, cateMixTarget = 1;
    /// <summary>
    /// Overall fade of the four tracks. fadeSpeed, in units per second, also drives both mixes, so
    /// changing it alters the crossfades too.
    /// </summary>
    public float fadeFactor, targetFadeFactor, fadeSpeed = 0.25f;
    /// <summary>
    /// At 1/120 per second, a change of the factor from 1 to 0 takes two minutes.
    /// </summary>
    public float minVolume, minVolumeFactor = 1, targetMinVolumeFactor = 1, minVolumeFactorChangeSpeed = 1f / 120;
    public float thenGlobalVolume, thenGlobalVolumeTarget, thenFadeSpeed = 0.25f;
    public SoundSource duvoThen, duvoNow, cateThen, cateNow;

    protected override void Create() => main = this;

    protected override void Start()
    {
        duvoThen = AddTrack(duvoThenClip, panWidth);
        duvoNow = AddTrack(duvoNowClip, 0);
        cateThen = AddTrack(cateThenClip, -panWidth);
        cateNow = AddTrack(cateNowClip, 0);
        minVolume = initialMinVolume;
        EventManager.AddEventListener("play-music", PlayAllMusic);
        EventManager.AddEventListener("end-music", EndMusic);
        EventManager.AddEventListener("duvo-music-then", OnDuvoMusicThen);
        EventManager.AddEventListener("duvo-music-now", () => duvoMixTarget = 1);
        EventManager.AddEventListener("cate-music-then", OnCateMusicThen);
        EventManager.AddEventListener("cate-music-now", () => cateMixTarget = 1);
    }

    SoundSource AddTrack(Sound clip, float pan)
    {
        // Silent until Update computes the first volume.
        var source = (SoundSource)node.Add(new SoundSource { clip = clip, loop = true, volume = 0, pan = pan });
        AudioManager.main.SetMixerGroup(source);
        return source;
    }

    public void PlayAllMusic()
    {
        // Starting the tracks in the same call keeps them in step, so a later crossfade lands at
        // the same point of the music.
        foreach (var source in node.GetAll<SoundSource>()) source.Play();
        targetFadeFactor = 1;
    }

    /// <summary>
    /// At 0.02 per second, a fade from full volume takes 50 seconds.
    /// </summary>
    public void EndMusic() => (targetFadeFactor, fadeSpeed) = (0, 0.02f);
    public void SetFadeSpeed(string speed) => fadeSpeed = Maths.ToFloat(speed);

    public void TogglePan()
    {
        // Moves the past tracks between their side and the centre; the present tracks stay
        // centred.
        duvoThen.pan = duvoThen.pan == 0 ? panWidth : 0;
        cateThen.pan = cateThen.pan == 0 ? -panWidth : 0;
    }

    public void OnDuvoMusicThen()
    {
        duvoMixTarget = 0;
        FadeInOtherTracks();
    }

    public void OnCateMusicThen()
    {
        cateMixTarget = 0;
        FadeInOtherTracks();
    }

    /// <summary>
    /// The jump of minVolume is not heard on the first call: cateNow is then still at full mix,
    /// where the minimum cancels out, and the other tracks are still multiplied by 0.
    /// </summary>
    void FadeInOtherTracks() => (thenGlobalVolumeTarget, minVolume) = (1, fullMinVolume);

    protected override void Update()
    {
        MoveTowards(ref fadeFactor, targetFadeFactor, fadeSpeed);
        MoveTowards(ref duvoMix, duvoMixTarget, fadeSpeed);
        MoveTowards(ref cateMix, cateMixTarget, fadeSpeed);
        MoveTowards(ref minVolumeFactor, targetMinVolumeFactor, minVolumeFactorChangeSpeed);
        MoveTowards(ref thenGlobalVolume, thenGlobalVolumeTarget, thenFadeSpeed);

        duvoThen.volume = thenGlobalVolume * GetTrackVolume(1 - duvoMix);
        duvoNow.volume = thenGlobalVolume * GetTrackVolume(duvoMix);
        cateThen.volume = thenGlobalVolume * GetTrackVolume(1 - cateMix);
        // Leaves out thenGlobalVolume, so this track plays before the first memory.
        cateNow.volume = GetTrackVolume(cateMix);
    }

    static void MoveTowards(ref float value, float target, float speed) => value = Motion.MoveTowards(value, target, speed * Clock.Delta);

    float GetTrackVolume(float mix)
    {
        // With a minimum of 0.13, a maximum of 1 and a full fade, a mix of 0 gives 0.13, 0.5 gives
        // 0.565 and 1 gives 1.
        float minTrackVolume = minVolume * minVolumeFactor;
        return fadeFactor * (minTrackVolume + Math.Clamp(mix, 0, 1) * (maxVolume - minTrackVolume));
    }
}
