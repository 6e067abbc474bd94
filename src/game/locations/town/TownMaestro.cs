namespace Clv;

/// <summary>A piece of music that <see cref="TownMaestro"/> fades in and out.</summary>
public class TownCue : VexelBehavior
{
    public float volume = 1;
    /// <summary>How fast it fades in and out: fractions of <see cref="volume"/> per second.</summary>
    public float fadeSpeed = 0.5f;
}

/// <summary>Fades pieces of music in and out.</summary>
public class TownMaestro : VexelBehavior
{
    [Singleton] public static TownMaestro main;
    readonly HashSet<TownCue> playingCues = [];
    readonly List<TownCue> audibleCues = [];

    public void PlayCue(TownCue cue)
    {
        if (!cue.Exists() || !playingCues.Add(cue)) return;
        if (!audibleCues.Contains(cue)) audibleCues.Add(cue);
        if (cue.myAudioSource.IsPlaying) return;
        cue.myAudioSource.volume = 0;
        cue.myAudioSource.Play();
    }

    /// <summary>Fades the cue out. Does nothing if it was never started.</summary>
    public void StopCue(TownCue cue) => playingCues.Remove(cue);

    protected override void Update()
    {
        for (int i = audibleCues.Count - 1; i >= 0; i--)
        {
            var cue = audibleCues[i];
            var source = cue.myAudioSource;
            source.volume = Motion.MoveTowards(source.volume, playingCues.Contains(cue) ? cue.volume : 0, cue.volume * cue.fadeSpeed * Clock.Delta);
            if (source.volume > 0 || playingCues.Contains(cue)) continue;
            source.Stop();
            audibleCues.RemoveAt(i);
        }
    }
}
