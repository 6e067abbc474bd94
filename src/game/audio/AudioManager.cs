namespace Clv;

/// <summary>Plays every sound of a scene from one pool of sources, muffles the scene while the game is paused, and plays the interface's own small sounds.</summary>
[Order(-60)]
public partial class AudioManager : VexelBehavior
{
    public enum AudioContext { Scene, Menu }

    const float openCutoff = 22000;

    public static AudioManager main;
    /// <summary>Length of a listener fade that names none.</summary>
    public static float fadeDuration = 0.1f;

    public float sceneVolume = 1;
    /// <summary>Hz, while the game is paused.</summary>
    public float pausedCutoff = 1000;
    public float pauseFilterSpeedFactor = 1;
    public bool debugMuteAudio;
    public bool moveAudioListener = true;
    public bool doGarbageCollection;
    /// <summary>Registered sounds, in the order in which they came.</summary>
    public readonly List<PlayingSound> sounds = [];
    public SoundGroup sceneMixerGroup, menuMixerGroup;
    public Node audioListener, audioListenerTargetTransform;
    public readonly List<SoundSource> audioSourcePool = [];
    public float listenerFadeVolume = 1;
    /// <summary>1 open, 0 as muffled as it gets.</summary>
    public float audioPauseFilterNorm = 1;
    int gcCursor;
    readonly Dictionary<SoundSource, PlayingSound> users = [];

    protected override void Create()
    {
        if (main.Exists()) throw new InvalidOperationException("You should only have one AudioManager component in the scene.");
        main = this;
        sceneMixerGroup ??= Mixer.Group("Scene");
        menuMixerGroup ??= Mixer.Group("Menu");
        CreateInterfaceSource();
        Camera.Main?.Get<Listener>()?.Destroy();
        if (!audioListener.Exists())
        {
            audioListener = new Node("_AudioListener");
            audioListener.Add<Listener>();
        }
        audioListenerTargetTransform = moveAudioListener ? Stage.FindTagged("Player") ?? node : audioListener;
        foreach (var source in Stage.All<SoundSource>(true)) source.group ??= sceneMixerGroup;
    }

    protected override void Start()
    {
        if (EventManager.main.Exists()) EventManager.AddEventListener("switch-player", OnSwitchPlayer);
        DebugManager.AddKey(Key.Home, LogSources);
    }

    public void OnSwitchPlayer() => audioListenerTargetTransform = Stage.FindTagged("Player") ?? node;

    protected override void Update()
    {
        bool muted = debugMuteAudio && DebugManager.Debug;
        Listener.volume = muted ? 0 : sceneVolume * listenerFadeVolume * GameSettings.main.volume;
        if (moveAudioListener && Camera.Main is { } camera) FollowPlayer(camera);
        MufflePaused();
        if (doGarbageCollection) CollectOne();
    }

    void FollowPlayer(Camera camera)
    {
        if (!audioListenerTargetTransform.Exists()) OnSwitchPlayer();
        var place = audioListenerTargetTransform.Position;
        audioListener.Position = place;
        node.Position = place;
        audioListener.Rotation = Rotations.LookRotation(camera.node.Forward) ?? audioListener.Rotation;
    }

    void MufflePaused()
    {
        bool open = !GameStateManager.paused && !(InputManager.main.Exists() && InputManager.main.escaped);
        audioPauseFilterNorm = Motion.MoveTowards(audioPauseFilterNorm, open ? 1 : 0, Clock.Delta * pauseFilterSpeedFactor);
        Mixer.Set("SceneCutoff", Lerp.EaseOut(pausedCutoff, openCutoff, audioPauseFilterNorm));
    }

    /// <summary>One sound a frame, so that the number of sounds does not matter.</summary>
    void CollectOne()
    {
        if (GameStateManager.paused || sounds.Count == 0) return;
        if (gcCursor >= sounds.Count) gcCursor = 0;
        var sound = sounds[gcCursor];
        var source = sound.source;
        if (!source.Exists()) sounds.RemoveAt(gcCursor);
        else if (IsIdle(source) && !source.loop && source.node.tag != "AudioDoNotGC" && sound.garbageCollect)
        {
            audioSourcePool.Remove(source);
            users.Remove(source);
            source.Destroy();
            sounds.RemoveAt(gcCursor);
        }
        gcCursor = sounds.Count == 0 ? 0 : (gcCursor + 1) % sounds.Count;
    }

    /// <summary>A paused sound still needs its source.</summary>
    static bool IsIdle(SoundSource source) => !source.isPlaying && !source.isPaused;

    /// <summary>A source that nobody uses: what its last sound still asks of it goes nowhere.</summary>
    public SoundSource GetAudioSource()
    {
        SoundSource idle = null;
        foreach (var source in audioSourcePool)
        {
            if (!IsIdle(source)) continue;
            source.pitch = source.volume = 1;
            source.pan = 0;
            idle = source;
        }
        if (idle == null)
        {
            idle = Add<SoundSource>();
            audioSourcePool.Add(idle);
        }
        else if (users.Remove(idle, out var last))
        {
            last.source = null;
            sounds.Remove(last);
        }
        idle.group = sceneMixerGroup;
        return idle;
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
        main.users[source] = sound;
        source.Play();
        return sound;
    }

    /// <summary>Takes note of a source that belongs to the caller.</summary>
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
        DebugManager.Log($"Total audio sources in scene: {Stage.All<SoundSource>().Count}", DebugMask.Audio);
        DebugManager.Log($"Registered audio sources: {sounds.Count}", DebugMask.Audio);
        DebugManager.Log("-------", DebugMask.Audio);
    }
}
