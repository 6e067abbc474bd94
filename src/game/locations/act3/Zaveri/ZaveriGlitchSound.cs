namespace Clv;

/// <summary>Music of the broken machine: one of several loops is audible at a time, and each noise peak of the beam adds a short noise.</summary>
public class ZaveriGlitchSound : VexelBehavior
{
    const float MomentaryVolume = 0.25f;
    /// <summary>Change of volume per second when another loop becomes audible.</summary>
    const float SwitchFadeSpeed = 8;
    /// <summary>Change of volume per second when the music stops.</summary>
    const float StopFadeSpeed = 0.125f;

    [Singleton] public static ZaveriGlitchSound main;

    /// <summary>Loops that all play at the same time. Their volumes select the audible one.</summary>
    public List<SoundSource> continuousSources = [];
    public List<Sound> momentaryClips = [];
    public float maxVolume = 0.3f;
    /// <summary>From this index on, clips are harsh noises of the tube. After a harsh noise, only the clips before this index are played for <see cref="crtCoolDownTime"/> seconds.</summary>
    public int crtStartIndex = 5;
    public float crtCoolDownTime = 2;
    public List<float> targetVolumes = [];
    public int currentSourceIndex, momentaryClipIndex;
    public float crtTimer;
    float fadeSpeed = SwitchFadeSpeed;

    protected override void Start()
    {
        crtTimer = crtCoolDownTime;
        targetVolumes = continuousSources.ConvertAll(_ => 0f);
        SelectSource(0);
        foreach (var source in continuousSources)
        {
            source.volume = 0;
            source.Play();
        }
        EventManager.AddEventListener("vector-glitch-peak", OnGlitchPeak);
        EventManager.AddEventListener("zaveri-glitch-music-stop", OnMusicStop);
    }

    protected override void Update()
    {
        for (int i = 0; i < continuousSources.Count; i++)
            continuousSources[i].volume = Motion.MoveTowards(continuousSources[i].volume, targetVolumes[i], fadeSpeed * Clock.Delta);
        crtTimer = Motion.MoveTowards(crtTimer, crtCoolDownTime, Clock.Delta);
    }

    void OnGlitchPeak()
    {
        if (!enabled) return;
        bool isCoolingDown = crtTimer < crtCoolDownTime;
        momentaryClipIndex = PickDifferentIndex(momentaryClipIndex, isCoolingDown ? Math.Min(crtStartIndex, momentaryClips.Count) : momentaryClips.Count);
        if (momentaryClips.Count > 0) myAudioSource.PlayOnce(momentaryClips[momentaryClipIndex], MomentaryVolume);
        if (momentaryClipIndex >= crtStartIndex) crtTimer = 0;
        if (SharedRandom.Range(0, 10) >= 8) SelectSource(PickDifferentIndex(currentSourceIndex, continuousSources.Count));
    }

    void SelectSource(int index)
    {
        currentSourceIndex = index;
        for (int i = 0; i < targetVolumes.Count; i++) targetVolumes[i] = i == index && fadeSpeed == SwitchFadeSpeed ? maxVolume : 0;
    }

    void OnMusicStop()
    {
        fadeSpeed = StopFadeSpeed;
        SelectSource(currentSourceIndex);
    }

    /// <summary>Returns a random index other than the last one, if there is a choice.</summary>
    static int PickDifferentIndex(int lastIndex, int count)
    {
        if (count < 2) return 0;
        if (lastIndex >= count) return SharedRandom.Range(0, count);
        int next = SharedRandom.Range(0, count - 1);
        return next < lastIndex ? next : next + 1;
    }
}
