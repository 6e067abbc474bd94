namespace Clv;

/// <summary>The organ, and a word to the hands whenever its chord changes.</summary>
public class BureauMusicianSound : VexelBehavior
{
    public Sound organMusic;
    /// <summary>Seconds from the beginning. The last one only ends the list.</summary>
    public float[] chordChangeTimes = [];

    protected override void Start() => EventManager.AddEventListener("start-pipe-organ", Play);

    void Play()
    {
        AudioManager.PlayClip(organMusic, false, 1);
        Subtitler.main.LocAndShowCaption("[melancholy organ music]", "Captions.json|35", -1);
        StartCoroutine(Chords());
    }

    IEnumerator<Wait> Chords()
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
