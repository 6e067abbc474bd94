namespace Clv;

/// <summary>Music that builds up on the way down: each location adds a layer. The last cue replaces all of them, and fades out after a while.</summary>
public class HotmkMusic : VexelBehavior
{
    /// <summary>Seconds after which the last cue fades out, and the speed of this fade.</summary>
    const float FinalCueDuration = 45, FinalFadeSpeed = 0.025f;

    [Singleton] public static HotmkMusic main;

    public float fadeSpeed = 0.125f;
    /// <summary>Volume of a layer after another one has started.</summary>
    public float duckVolume = 0.25f;
    public readonly List<string> playingCues = [];
    public bool ended;

    static AudioEventManager Sounds => AudioEventManager.main;

    public void PlayCue(string clipName, bool end)
    {
        if (ended) return;
        foreach (string cue in playingCues)
        {
            if (end) Sounds.FadeOut(cue, fadeSpeed, true);
            else if (Sounds.ClipIsPlaying(cue)) Sounds.FadeTo(cue, duckVolume, fadeSpeed);
        }
        if (!playingCues.Contains(clipName)) playingCues.Add(clipName);
        Sounds.FadeIn(clipName, fadeSpeed);
        if (!end) return;
        ended = true;
        StartCoroutine(TimeUtils.Delay(FadeOutAll, FinalCueDuration));
    }

    void FadeOutAll()
    {
        foreach (string cue in playingCues) Sounds.FadeOut(cue, FinalFadeSpeed, true);
        playingCues.Clear();
    }
}
