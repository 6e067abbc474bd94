namespace Clv;

/// <summary>Plays every sound of a scene from one pool of sources, and the interface's own small sounds.</summary>
[Order(-60)]
public class AudioManager : VexelBehavior
{
    public enum AudioContext { Scene, Menu }

    public static AudioManager main;
    /// <summary>Length of a listener fade that names none.</summary>
    public static float fadeDuration = 0.1f;

    public float sceneVolume = 1;
    public float pausedCutoff = 1000;
    public float pauseFilterSpeedFactor = 1;
    public bool debugMuteAudio;
    public bool moveAudioListener = true;
    public bool doGarbageCollection;
    public Sound optionHoverClip, optionClickClip, optionDismissClip;
    public float optionHoverVolume = 1, optionClickVolume = 1, optionDismissVolume = 1;
    public readonly List<PlayingSound> sounds = [];
    public SoundGroup sceneMixerGroup, menuMixerGroup;
    public Node audioListener, audioListenerTargetTransform;
    public readonly List<SoundSource> audioSourcePool = [];
    public float listenerFadeVolume = 1;

    public static PlayingSound PlayClip(Sound clip, bool loop, float baseVolume, float pan = 0, SoundGroup mixerGroup = null) => new(main.GetAudioSource());
    /// <summary>Takes note of a source that belongs to the caller.</summary>
    public static PlayingSound RegisterSound(SoundSource source, float baseVolume) => new(source);
    public static void StopSound(PlayingSound player) => player.Stop();
    public static void FadeOutTag(string tag, float duration, bool invert = false) { }
    public static void FadeInTag(string tag, float duration, bool invert = false) { }
    public static void FadeTagToTarget(string tag, float duration, float targetVolume, bool invert = false) { }
    public static void SetTagVolume(string tag, float volume) { }
    /// <summary>Routines that the caller runs; all sound goes down, or comes back.</summary>
    public static IEnumerator<Wait> FadeOutListener(float duration) { yield break; }
    public static IEnumerator<Wait> FadeInListener(float duration = 0) { yield break; }

    public static void PlayHoverSound() { }
    public static void PlayClickSound() { }
    public static void PlayDismissSound() { }
    public static void PlayVibrateSound() { }

    public SoundSource GetAudioSource() => Add<SoundSource>();
    public void SetMixerGroup(SoundSource source, AudioContext context = AudioContext.Scene) { }
    public void FadeOutListener() { }
    public void OnSwitchPlayer() { }
    public void PlayOneShot(Sound clip, float volume = 1) { }

    protected override void Create() => main = this;
}
