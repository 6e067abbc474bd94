/*
 * Gives each tape its own event, numbered from 1, so the clip at index 0 answers to
 * "play-will-tape-1". The tapes share one audio source, so a new tape takes the place of the last.
 */
namespace Clv;

/// <summary>Plays the tapes on which Will talks in his sleep.</summary>
public class TugboatWillSleepTapeSounds : VexelBehavior
{
    public List<Sound> tapeClips = [];

    protected override void Start()
    {
        for (int i = 0; i < tapeClips.Count; i++)
        {
            // A variable declared inside the loop gives each listener its own clip; with
            // tapeClips[i] in the lambda, they would all read i after the loop, past the end of
            // the list.
            var clip = tapeClips[i];
            EventManager.AddEventListener($"play-will-tape-{i + 1}", () => Play(clip));
        }
        EventManager.AddEventListener("stop-will-tape", () => myAudioSource.Stop());
    }

    void Play(Sound clip)
    {
        myAudioSource.clip = clip;
        myAudioSource.Play();
    }
}
