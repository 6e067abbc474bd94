/*
 * Counts down to the next cough, plays it with random volume and pan, and draws a new interval,
 * which is longer while the audience is meant to be quiet.
 */
namespace Clv;

/// <summary>Makes the audience cough at random intervals.</summary>
public class DockyardEnvironmentSounds : VexelBehavior
{
    public List<Sound> coughSamples = [];
    public SoundSource coughSource;
    public float coughPanWidth = 0.8f, minCoughVolume = 0.001f, maxCoughVolume = 0.01f;
    public int coughIndex;
    public float nextCoughTime = float.PositiveInfinity;

    /// <summary>
    /// True during a movement and before the first one, which spaces coughs 8 to 20 seconds apart
    /// instead of 3 to 8. Without Clara it is false.
    /// </summary>
    static bool IsQuiet => DockyardClara.main is { } clara && (clara.playingMusic || !clara.concertHasBegun);

    protected override void Start()
    {
        nextCoughTime = SharedRandom.Range(2f, 5f);
        ListUtils.Shuffle(coughSamples);
    }

    protected override void Update()
    {
        nextCoughTime -= Clock.Delta;
        if (nextCoughTime > 0) return;
        nextCoughTime = IsQuiet ? SharedRandom.Range(8f, 20f) : SharedRandom.Range(3f, 8f);
        Cough();
    }

    void Cough()
    {
        if (coughSamples.Count == 0) return;
        coughSource.clip = coughSamples[coughIndex];
        coughSource.volume = SharedRandom.Range(minCoughVolume, maxCoughVolume);
        coughSource.pan = SharedRandom.Range(-coughPanWidth, coughPanWidth);
        // Goes through the whole shuffled list before shuffling again, so a sample can repeat
        // directly only across a reshuffle.
        if (++coughIndex == coughSamples.Count)
        {
            coughIndex = 0;
            ListUtils.Shuffle(coughSamples);
        }
        coughSource.Play();
    }
}
