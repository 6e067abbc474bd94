/*
 * Start registers listeners that turn events into sounds, and all clips go through Play, so they
 * share baseClipVolume. The event that switches the loudspeakers on starts the looped dead air and
 * sets timeToRumble. From then on, Update copies the mixer's loudness to rms and passes it to the
 * gamepad. DavivurMinePortalLights reads rms to dim and tint the lantern.
 */
namespace Clv;

/// <summary>Sounds of the loudspeakers, the answers of the mine, and the gamepad's vibration.</summary>
public class DavivurMinePortalPASounds : VexelBehavior
{
    public Sound deadAirLoop;
    public Sound tapMicrophoneClip, rubMicrophoneClip, clearThroatClip, scrapeCoinClip, knockOnTableClip, humClip, spitClip, whistleClip, blowClip;
    public Sound storyOneClip, storyTwoClip, storyThreeClip;
    public Sound breathOneClip, breathTwoClip, breathThreeClip, breathLoop, collapseClip;
    public float baseClipVolume = 0.5f;
    /// <summary>RMS level of the mixed sound; 0 until the loudspeakers are on.</summary>
    public float rms;
    public bool timeToRumble;

    (string name, Sound clip)[] EventClips =>
    [
        ("portal-pa-sound-tapMicrophoneClip", tapMicrophoneClip), ("portal-pa-sound-rubMicrophoneClip", rubMicrophoneClip),
        ("portal-pa-sound-clearThroatClip", clearThroatClip), ("portal-pa-sound-scrapeCoinClip", scrapeCoinClip),
        ("portal-pa-sound-knockOnTableClip", knockOnTableClip), ("portal-pa-sound-humClip", humClip),
        ("portal-pa-sound-spitClip", spitClip), ("portal-pa-sound-whistleClip", whistleClip),
        ("portal-pa-sound-blowClip", blowClip), ("portal-pa-sound-storyOneClip", storyOneClip),
        ("portal-pa-sound-storyTwoClip", storyTwoClip), ("portal-pa-sound-storyThreeClip", storyThreeClip),
        ("portal-pa-sound-breathOneClip", breathOneClip), ("portal-pa-sound-breathTwoClip", breathTwoClip),
    ];

    protected override void Start()
    {
        // The lambda captures the clip as the field holds it now, so assigning another clip to the
        // field after Start does not change what the event plays.
        foreach (var (name, clip) in EventClips) EventManager.AddEventListener(name, () => Play(clip));
        EventManager.AddEventListener("portal-pa-sound-breathThreeClip", () => StartCoroutine(PlayThirdBreath()));
        EventManager.AddEventListener("davivur-mine-portal-pa-on", () =>
        {
            Play(deadAirLoop, true);
            timeToRumble = true;
        });
        EventManager.AddEventListener("davivur-mine-portal-collapse", () => StartCoroutine(PlayCollapse()));
    }

    PlayingSound Play(Sound clip, bool loop = false) => AudioManager.PlayClip(clip, loop, baseClipVolume);

    IEnumerator<Wait> PlayThirdBreath()
    {
        var breath = Play(breathThreeClip, true);
        // The third breath loops, so it needs an explicit end. The fade is started without waiting
        // for it, so for 4 seconds the dying breath and breathLoop overlap and leave no gap.
        yield return new PausableWaitForSeconds(23);
        StartCoroutine(breath.FadeOut(4));
        Play(breathLoop, true);
    }

    IEnumerator<Wait> PlayCollapse()
    {
        Play(collapseClip);
        yield return new PausableWaitForSeconds(2);
        // The audio manager runs this coroutine, so the fade of the listener does not belong to
        // this component.
        AudioManager.main.StartCoroutine(AudioManager.FadeOutListener(5));
    }

    protected override void Update()
    {
        // Until the loudspeakers are on, rms stays 0 and the gamepad gets no calls from here.
        if (!timeToRumble) return;
        rms = Mixer.Loudness;
        // The lower limit keeps a faint vibration in silence: a loudness of 0 gives 0.01, and 0.3
        // stays 0.3.
        Gamepad.Vibrate(MathF.Max(rms, 0.01f), false);
    }
}
