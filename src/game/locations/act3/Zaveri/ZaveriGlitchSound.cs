namespace Clv;

/// <summary>The machine's music, broken: it jumps from one layer to another, and coughs.</summary>
public class ZaveriGlitchSound : VexelBehavior
{
    const float Momentary = 0.25f, Fades = 8, FadesOut = 0.125f;

    [Singleton] public static ZaveriGlitchSound main;

    /// <summary>All run; one is heard.</summary>
    public List<SoundSource> continuousSources = [];
    public List<Sound> momentaryClips = [];
    public float maxVolume = 0.3f;
    /// <summary>From here on the clips come from the tube itself, and are harsh: after one of them the others take turns for a while.</summary>
    public int crtStartIndex = 5;
    public float crtCoolDownTime = 2;
    public List<float> targetVolumes = [];
    public int currentSourceIndex, momentaryClipIndex;
    public float crtTimer;
    float fadeSpeed = Fades;

    protected override void Start()
    {
        crtTimer = crtCoolDownTime;
        targetVolumes = continuousSources.ConvertAll(_ => 0f);
        Switch(0);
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
        bool cools = crtTimer < crtCoolDownTime;
        momentaryClipIndex = Another(momentaryClipIndex, cools ? Math.Min(crtStartIndex, momentaryClips.Count) : momentaryClips.Count);
        if (momentaryClips.Count > 0) myAudioSource.PlayOnce(momentaryClips[momentaryClipIndex], Momentary);
        if (momentaryClipIndex >= crtStartIndex) crtTimer = 0;
        if (SharedRandom.Range(0, 10) >= 8) Switch(Another(currentSourceIndex, continuousSources.Count));
    }

    void Switch(int layer)
    {
        currentSourceIndex = layer;
        for (int i = 0; i < targetVolumes.Count; i++) targetVolumes[i] = i == layer && fadeSpeed == Fades ? maxVolume : 0;
    }

    void OnMusicStop()
    {
        fadeSpeed = FadesOut;
        Switch(currentSourceIndex);
    }

    /// <summary>Any but the last one; with a single one there is no choice.</summary>
    static int Another(int last, int count)
    {
        if (count < 2) return 0;
        if (last >= count) return SharedRandom.Range(0, count);
        int next = SharedRandom.Range(0, count - 1);
        return next < last ? next : next + 1;
    }
}
