namespace Clv;

/// <summary>Plays the organ piece, and raises an event shortly before the chord changes.</summary>
public class BureauMusicianSound : VexelBehavior
{
    public Sound organMusic;
    /// <summary>In seconds from the start of the piece, in ascending order. The last entry only marks the end of the list.</summary>
    public float[] chordChangeTimes = [];

    protected override void Start() => EventManager.AddEventListener("start-pipe-organ", Play);

    void Play()
    {
        AudioManager.PlayClip(organMusic, false, 1);
        Subtitler.main.LocAndShowCaption("[melancholy organ music]", "Captions.json|35", -1);
        StartCoroutine(RaiseChordEvents());
    }

    IEnumerator<Wait> RaiseChordEvents()
    {
        float elapsed = 0;
        for (int index = 0; index < chordChangeTimes.Length - 1;)
        {
            elapsed += Clock.Delta;
            if (elapsed > chordChangeTimes[index])
            {
                index++;
                EventManager.TriggerEvent("organ-chord-change");
            }
            yield return null;
        }
    }
}
