namespace Clv;

/// <summary>Manages the sounds of a scene, and plays the interface's own sounds.</summary>
[Order(-60)]
public partial class AudioManager : VexelBehavior
{
    public enum AudioContext { Scene, Menu }

    /// <summary>Cutoff frequency while nothing is filtered, in Hz.</summary>
    const float UnfilteredCutoff = 22000;

    public static AudioManager main;
    /// <summary>Duration of a listener fade that specifies none, in seconds.</summary>
    public static float fadeDuration = 0.1f;

    public float sceneVolume = 1;
    /// <summary>Cutoff frequency while the scene is fully muffled, in Hz.</summary>
    public float pausedCutoff = 1000;
    public float pauseFilterSpeedFactor = 1;
    public bool debugMuteAudio;
    public bool moveAudioListener = true;
    public bool doGarbageCollection;
    /// <summary>Registered sounds, in the order of registration.</summary>
    public readonly List<PlayingSound> sounds = [];
    public SoundGroup sceneMixerGroup, menuMixerGroup;
    public Node audioListener, audioListenerTargetTransform;
    public readonly List<SoundSource> audioSourcePool = [];
    public float listenerFadeVolume = 1;
    /// <summary>1 while the scene is unfiltered, 0 while it is fully muffled.</summary>
    public float audioPauseFilterNorm = 1;
    int gcCursor;
    readonly Dictionary<SoundSource, PlayingSound> soundsBySource = [];

    protected override void Create()
    {
        if (main.Exists()) throw new InvalidOperationException("You should only have one AudioManager component in the scene.");
        main = this;
        sceneMixerGroup ??= Mixer.GetGroup("Scene");
        menuMixerGroup ??= Mixer.GetGroup("Menu");
        CreateInterfaceSource();
        Camera.Main?.Get<Listener>()?.Destroy();
        if (!audioListener.Exists())
        {
            audioListener = new Node("_AudioListener");
            audioListener.Add<Listener>();
        }
        audioListenerTargetTransform = moveAudioListener ? Stage.FindTagged("Player") ?? node : audioListener;
        foreach (var source in Stage.FindAll<SoundSource>(true)) source.group ??= sceneMixerGroup;
    }

    protected override void Start()
    {
        if (EventManager.main.Exists()) EventManager.AddEventListener("switch-player", OnSwitchPlayer);
        DebugManager.AddKey(Key.Home, LogSources);
    }

    public void OnSwitchPlayer() => audioListenerTargetTransform = Stage.FindTagged("Player") ?? node;

    protected override void Update()
    {
        bool isMuted = debugMuteAudio && DebugManager.Debug;
        Listener.Volume = isMuted ? 0 : sceneVolume * listenerFadeVolume * GameSettings.main.volume;
        if (moveAudioListener && Camera.Main is { } camera) MoveListener(camera);
        UpdatePauseFilter();
        if (doGarbageCollection) CollectNextSound();
    }

    void MoveListener(Camera camera)
    {
        if (!audioListenerTargetTransform.Exists()) OnSwitchPlayer();
        var position = audioListenerTargetTransform.Position;
        audioListener.Position = position;
        node.Position = position;
        audioListener.Rotation = Rotations.LookRotation(camera.node.Forward) ?? audioListener.Rotation;
    }

    void UpdatePauseFilter()
    {
        bool isUnfiltered = !GameStateManager.paused && !(InputManager.main.Exists() && InputManager.main.escaped);
        audioPauseFilterNorm = Motion.MoveTowards(audioPauseFilterNorm, isUnfiltered ? 1 : 0, Clock.Delta * pauseFilterSpeedFactor);
        Mixer.SetValue("SceneCutoff", Lerp.EaseOut(pausedCutoff, UnfilteredCutoff, audioPauseFilterNorm));
    }

    /// <summary>Checks one sound per frame, so that the cost does not depend on the number of sounds.</summary>
    void CollectNextSound()
    {
        if (GameStateManager.paused || sounds.Count == 0) return;
        if (gcCursor >= sounds.Count) gcCursor = 0;
        var sound = sounds[gcCursor];
        var source = sound.source;
        if (!source.Exists()) sounds.RemoveAt(gcCursor);
        else if (IsIdle(source) && !source.loop && source.node.tag != "AudioDoNotGC" && sound.garbageCollect)
        {
            audioSourcePool.Remove(source);
            soundsBySource.Remove(source);
            source.Destroy();
            sounds.RemoveAt(gcCursor);
        }
        gcCursor = sounds.Count == 0 ? 0 : (gcCursor + 1) % sounds.Count;
    }

    /// <summary>Whether a source can be reused. A paused sound still needs its source.</summary>
    static bool IsIdle(SoundSource source) => !source.IsPlaying && !source.IsPaused;

    /// <summary>Returns an unused source of the pool, or a new one. The sound that used it last loses it, so that later changes to that sound have no effect.</summary>
    public SoundSource GetAudioSource()
    {
        SoundSource idleSource = null;
        foreach (var source in audioSourcePool)
        {
            if (!IsIdle(source)) continue;
            source.pitch = source.volume = 1;
            source.pan = 0;
            idleSource = source;
        }
        if (idleSource == null)
        {
            idleSource = Add<SoundSource>();
            audioSourcePool.Add(idleSource);
        }
        else if (soundsBySource.Remove(idleSource, out var previousSound))
        {
            previousSound.source = null;
            sounds.Remove(previousSound);
        }
        idleSource.group = sceneMixerGroup;
        return idleSource;
    }

    public void SetMixerGroup(SoundSource source, AudioContext context = AudioContext.Scene) =>
        source.group = context == AudioContext.Menu ? menuMixerGroup : sceneMixerGroup;

    public static PlayingSound PlayClip(Sound clip, bool loop, float baseVolume, float pan = 0, SoundGroup mixerGroup = null)
    {
        var source = main.GetAudioSource();
        source.clip = clip;
        source.loop = loop;
        source.pan = pan;
        if (mixerGroup != null) source.group = mixerGroup;
        var sound = RegisterSound(source, baseVolume);
        main.soundsBySource[source] = sound;
        source.Play();
        return sound;
    }

    /// <summary>Sets the volume of a source and registers its sound, for fades by tag and garbage collection.</summary>
    public static PlayingSound RegisterSound(SoundSource source, float baseVolume)
    {
        var sound = new PlayingSound(source) { baseVolume = baseVolume, Volume = baseVolume };
        main.sounds.Add(sound);
        return sound;
    }

    public static void StopSound(PlayingSound player)
    {
        player.Stop();
        main.sounds.Remove(player);
    }

    void LogSources()
    {
        DebugManager.Log($"Total audio sources in scene: {Stage.FindAll<SoundSource>().Count}", DebugMask.Audio);
        DebugManager.Log($"Registered audio sources: {sounds.Count}", DebugMask.Audio);
        DebugManager.Log("-------", DebugMask.Audio);
    }
}
