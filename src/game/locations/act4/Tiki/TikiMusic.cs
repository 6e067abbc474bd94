namespace Clv;

/// <summary>Plays three songs: the first starts by itself, the second when the player asks for more, and the third follows the second.</summary>
public class TikiMusic : VexelBehavior
{
    /// <summary>In seconds.</summary>
    const float FirstSongDelay = 0.1f;
    /// <summary>Volume per second with which the sound of the river fades.</summary>
    const float RiverFadeSpeed = 1 / 3f;

    [Singleton] public static TikiMusic main;

    /// <summary>The listener. The reverb's dry level depends on how far it is away.</summary>
    public Node player;
    public float minDistance = 1, dryLevelDistance = 1, dryLevelFactor;
    /// <summary>The loudness that counts as 1 in <see cref="volume"/>.</summary>
    public float volumeFactor = 1;
    public float betweenSongPauseDuration = 2;
    public Sound songOne, songTwo, songThree;
    public Actor musicianActor;
    public SoundSource source;
    public Reverb reverb;
    public float songTimer;
    public bool playing;
    /// <summary>Current loudness, 0 to 1. Only calculated in debug mode.</summary>
    public float volume;

    readonly float[] samples = new float[4096];
    float volumeVelocity;
    Coroutine pause;
    int reportedSongNumber;

    public float normalizedTime => source.clip == null ? 0 : source.time / source.clip.length;
    public int songIndex => source.clip == null ? -1 : Array.IndexOf([songOne, songTwo, songThree], source.clip);

    protected override void Create()
    {
        source = myAudioSource;
        reverb = Get<Reverb>();
        ReportSong();
    }

    protected override void Start()
    {
        DebugManager.AddKey(Key.P, SkipToEnd);
        StartCoroutine(PlayFirstSong());
    }

    IEnumerator<Wait> PlayFirstSong()
    {
        yield return Wait.Seconds(FirstSongDelay);
        // The player may already have asked for the second song.
        if (pause == null && !playing) Play();
    }

    public void Play()
    {
        source.time = songTimer = 0;
        playing = true;
        source.Play();
        EventManager.TriggerEvent("song-started");
    }

    public void Stop()
    {
        source.Stop();
        playing = false;
        source.clip = null;
        EventManager.TriggerEvent("song-ended");
    }

    /// <summary>Ends the current song and plays the second one after a pause.</summary>
    public void PlaySongTwo()
    {
        if (playing) Stop();
        PlayAfterPause(songTwo);
        AudioEventManager.main.FadeOut("river", RiverFadeSpeed);
    }

    void PlayAfterPause(Sound song)
    {
        source.clip = song;
        pause?.Stop();
        pause = StartCoroutine(TimeUtils.Delay(Play, betweenSongPauseDuration));
    }

    /// <summary>Sets the variable for the current or next song: 1 to 3, or 0 for silence.</summary>
    void ReportSong()
    {
        if (songIndex + 1 == reportedSongNumber) return;
        reportedSongNumber = songIndex + 1;
        GameStateManager.SetGameVar("temp:song", reportedSongNumber);
    }

    void SkipToEnd()
    {
        if (source.clip != null) source.time = songTimer = 0.9f * source.clip.length;
    }

    protected override void Update()
    {
        if (playing) songTimer += Clock.Delta;
        ReportSong();
        float distance = MathF.Max(Vector3.Distance(node.Position, player.Position) - minDistance, 0);
        reverb.dryLevel = Math.Clamp(distance / dryLevelDistance, 0, 1) * dryLevelFactor;
        if (playing && source.clip != null && songTimer >= source.clip.length) EndSong();
    }

    void EndSong()
    {
        switch (songIndex)
        {
            case 0:
                Stop();
                GameStateManager.SetGameVar("tiki-finished-first-song", true, true);
                musicianActor.SetActions();
                AudioEventManager.main.FadeIn("river", RiverFadeSpeed);
                break;
            case 1:
                Stop();
                PlayAfterPause(songThree);
                break;
            case 2:
                Stop();
                AudioEventManager.main.FadeIn("river", RiverFadeSpeed);
                break;
        }
    }

    protected override void PhysicsStep()
    {
        if (!DebugManager.Debug) return;
        source.CopySamples(samples);
        float sum = 0;
        foreach (float sample in samples) sum += sample * sample;
        float loudness = MathF.Sqrt(sum / samples.Length);
        volume = Maths.DampedSpring(volume, Math.Clamp(loudness / volumeFactor, 0, 1), ref volumeVelocity, 1, float.PositiveInfinity, Clock.Step);
    }
}
