/*
 * Plays the museum's sounds in answer to events that Start subscribes to. Elevator rides and the
 * jump to the upper floor both end in SwitchFloor, which crossfades the sounds of the two floors
 * by tag and sets the flag upstairs. PlayThunder reads that flag, so ordinary thunder is heard
 * only while it is set.
 */
namespace Clv;

/// <summary>Fades between the sounds of the two floors, and plays thunder and the sounds of elevator, umbrellas and tape recorder.</summary>
public class MuseumSounds : VexelBehavior
{
    const string UpstairsTag = "upstairs", DownstairsTag = "downstairs";
    const float JumpFadeDuration = 0.1f;

    public Sound[] thunderSounds = [];
    public Sound elevatorAudio, rozozeThunderAudio, tapeRunningClip, tapeStartClip, tapeStopClip, umbrellaOpenClip, umbrellaCloseClip;
    public PlayingSound tapeRunningPlayer;
    /// <summary>
    /// Seconds from the start of a ride until the crossfade begins, then the length of the
    /// crossfade. With these defaults a ride up is fully crossfaded after 10 + 5 = 15 seconds.
    /// </summary>
    public float elevatorFadeDelayUp = 10, elevatorFadeDelayDown = 6, elevatorFadeTime = 5;
    public bool upstairs;

    protected override void Start()
    {
        EventManager.AddEventListener("elevator-movement-up-start", () => FadeDuringRide(true, elevatorFadeDelayUp));
        EventManager.AddEventListener("elevator-movement-down-start", () => FadeDuringRide(false, elevatorFadeDelayDown));
        EventManager.AddEventListener("lightning", PlayThunder);
        // MuseumRozozePickup raises this for its own flash without raising "lightning", so
        // PlayThunder adds no random clap to it.
        EventManager.AddEventListener("rozoze-lightning", () => Play(rozozeThunderAudio, 1));
        EventManager.AddEventListener("start-tape", () => SwitchTape(tapeRunningPlayer.FadeIn(2), tapeStartClip, "[tape recorder starts playing]", "Captions.json|23"));
        EventManager.AddEventListener("stop-tape", () => SwitchTape(tapeRunningPlayer.FadeOut(2), tapeStopClip, "[tape recorder stops playing]", "Captions.json|24"));
        EventManager.AddEventListener("audio-jump-to-upper", () => SwitchFloor(true, JumpFadeDuration));
        EventManager.AddEventListener("umbrella-open", () => Play(umbrellaOpenClip, 0.8f));
        EventManager.AddEventListener("umbrella-close", () => Play(umbrellaCloseClip, 0.8f));
        tapeRunningPlayer = AudioManager.PlayClip(tapeRunningClip, true, 0.7f);
        // The loop runs silently from the start, so the tape events only have to fade it.
        tapeRunningPlayer.Volume = 0;
        StartCoroutine(TimeUtils.DelayOneFrame(MuteUpstairs));
    }

    /// <summary>Mutes the upper floor, unless the party is there.</summary>
    void MuteUpstairs()
    {
        // A jump to the upper floor during the one-frame delay has already set upstairs, and its
        // fade-in must not be undone here.
        if (!upstairs && !GameStateManager.CheckCondition("museum-floor=upper")) AudioManager.FadeOutTag(UpstairsTag, JumpFadeDuration);
    }

    static PlayingSound Play(Sound sound, float volume) => AudioManager.PlayClip(sound, false, volume);

    void FadeDuringRide(bool isGoingUp, float delay)
    {
        Play(elevatorAudio, 0.8f);
        // The flag upstairs changes only after the delay, so thunder can still start early in a
        // ride down.
        StartCoroutine(TimeUtils.Delay(() => SwitchFloor(isGoingUp, elevatorFadeTime), delay));
    }

    void SwitchFloor(bool isGoingUp, float fadeDuration)
    {
        upstairs = isGoingUp;
        AudioManager.FadeInTag(isGoingUp ? UpstairsTag : DownstairsTag, fadeDuration);
        AudioManager.FadeOutTag(isGoingUp ? DownstairsTag : UpstairsTag, fadeDuration);
    }

    void PlayThunder()
    {
        if (!upstairs || thunderSounds.Length == 0) return;
        // The clip and its volume are picked when the delay ends. A random value of 0.5 gives
        // volume 0.9.
        StartCoroutine(TimeUtils.Delay(() => Play(SharedRandom.Pick(thunderSounds), 0.8f + 0.2f * SharedRandom.Value), SharedRandom.Value));
    }

    void SwitchTape(IEnumerator<Wait> fade, Sound click, string caption, string tid)
    {
        StartCoroutine(fade);
        Play(click, 0.6f);
        Subtitler.main.LocAndShowCaption(caption, tid);
    }
}
