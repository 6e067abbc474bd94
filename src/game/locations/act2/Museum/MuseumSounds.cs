namespace Clv;

/// <summary>Plays the storm of each floor, thunder, and the sounds of elevator, umbrellas and tape recorder.</summary>
public class MuseumSounds : VexelBehavior
{
    const string Up = "upstairs", Down = "downstairs";
    const float JumpSeconds = 0.1f;

    public Sound[] thunderSounds = [];
    public Sound elevatorAudio, rozozeThunderAudio, tapeRunningClip, tapeStartClip, tapeStopClip, umbrellaOpenClip, umbrellaCloseClip;
    public PlayingSound tapeRunningPlayer;
    public float elevatorFadeDelayUp = 10, elevatorFadeDelayDown = 6, elevatorFadeTime = 5;
    public bool upstairs;

    protected override void Start()
    {
        EventManager.AddEventListener("elevator-movement-up-start", () => Ride(true, elevatorFadeDelayUp));
        EventManager.AddEventListener("elevator-movement-down-start", () => Ride(false, elevatorFadeDelayDown));
        EventManager.AddEventListener("lightning", Thunder);
        EventManager.AddEventListener("rozoze-lightning", () => Play(rozozeThunderAudio, 1));
        EventManager.AddEventListener("start-tape", () => Tape(tapeRunningPlayer.FadeIn(2), tapeStartClip, "[tape recorder starts playing]", "Captions.json|23"));
        EventManager.AddEventListener("stop-tape", () => Tape(tapeRunningPlayer.FadeOut(2), tapeStopClip, "[tape recorder stops playing]", "Captions.json|24"));
        EventManager.AddEventListener("audio-jump-to-upper", () => Change(true, JumpSeconds));
        EventManager.AddEventListener("umbrella-open", () => Play(umbrellaOpenClip, 0.8f));
        EventManager.AddEventListener("umbrella-close", () => Play(umbrellaCloseClip, 0.8f));
        tapeRunningPlayer = AudioManager.PlayClip(tapeRunningClip, true, 0.7f);
        tapeRunningPlayer.Volume = 0;
        StartCoroutine(TimeUtils.DelayOneFrame(BeginDownstairs));
    }

    /// <summary>Mutes the upper floor, unless the party has arrived there in this frame.</summary>
    void BeginDownstairs()
    {
        if (!upstairs && !GameStateManager.CheckCondition("museum-floor=upper")) AudioManager.FadeOutTag(Up, JumpSeconds);
    }

    static PlayingSound Play(Sound sound, float volume) => AudioManager.PlayClip(sound, false, volume);

    void Ride(bool up, float delay)
    {
        Play(elevatorAudio, 0.8f);
        StartCoroutine(TimeUtils.Delay(() => Change(up, elevatorFadeTime), delay));
    }

    void Change(bool up, float seconds)
    {
        upstairs = up;
        AudioManager.FadeInTag(up ? Up : Down, seconds);
        AudioManager.FadeOutTag(up ? Down : Up, seconds);
    }

    void Thunder()
    {
        if (!upstairs || thunderSounds.Length == 0) return;
        StartCoroutine(TimeUtils.Delay(() => Play(SharedRandom.Pick(thunderSounds), 0.8f + 0.2f * SharedRandom.Value), SharedRandom.Value));
    }

    void Tape(IEnumerator<Wait> fade, Sound click, string caption, string tid)
    {
        StartCoroutine(fade);
        Play(click, 0.6f);
        Subtitler.main.LocAndShowCaption(caption, tid);
    }
}
