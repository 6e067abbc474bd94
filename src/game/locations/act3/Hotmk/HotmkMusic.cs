namespace Clv;

/// <summary>Music that grows on the way down: each place adds a layer, the last one takes the place of all, and then it gets quiet.</summary>
public class HotmkMusic : VexelBehavior
{
    /// <summary>Seconds from the last cue on, and how softly everything goes then.</summary>
    const float UntilQuiet = 45, QuietSpeed = 0.025f;

    [Singleton] public static HotmkMusic main;

    public float fadeSpeed = 0.125f;
    /// <summary>How loud a layer is once another one has come.</summary>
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
        StartCoroutine(TimeUtils.Delay(GetQuiet, UntilQuiet));
    }

    void GetQuiet()
    {
        foreach (string cue in playingCues) Sounds.FadeOut(cue, QuietSpeed, true);
        playingCues.Clear();
    }
}
