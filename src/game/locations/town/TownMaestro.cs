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
    readonly HashSet<TownCue> playing = [];
    readonly List<TownCue> audible = [];

    public void PlayCue(TownCue cue)
    {
        if (!cue.Exists() || !playing.Add(cue)) return;
        if (!audible.Contains(cue)) audible.Add(cue);
        if (cue.myAudioSource.isPlaying) return;
        cue.myAudioSource.volume = 0;
        cue.myAudioSource.Play();
    }

    /// <summary>Fades the cue out. Does nothing if it was never started.</summary>
    public void StopCue(TownCue cue) => playing.Remove(cue);

    protected override void Update()
    {
        for (int i = audible.Count - 1; i >= 0; i--)
        {
            var cue = audible[i];
            var source = cue.myAudioSource;
            source.volume = Motion.MoveTowards(source.volume, playing.Contains(cue) ? cue.volume : 0, cue.volume * cue.fadeSpeed * Clock.Delta);
            if (source.volume > 0 || playing.Contains(cue)) continue;
            source.Stop();
            audible.RemoveAt(i);
        }
    }
}
