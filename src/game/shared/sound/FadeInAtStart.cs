/*
 * Remembers the source's configured volume in Create, mutes it, and lets a coroutine bring it back
 * after the delay.
 */
namespace Clv;

/// <summary>Keeps the node's sound silent at the start, then fades it in.</summary>
public class FadeInAtStart : VexelBehavior
{
    public float delay, fadeTime;
    float targetVolume;

    protected override void Create()
    {
        targetVolume = myAudioSource.volume;
        myAudioSource.volume = 0;
    }

    protected override void Start() => StartCoroutine(Fade());

    IEnumerator<Wait> Fade()
    {
        yield return Wait.Seconds(delay);
        // With a fadeTime of 0 the loop is skipped, which avoids the division, and the full volume
        // is set at once below.
        for (float elapsed = 0; elapsed < fadeTime;)
        {
            elapsed += Clock.Delta;
            myAudioSource.volume = Math.Clamp(elapsed / fadeTime, 0, 1) * targetVolume;
            yield return null;
        }
        myAudioSource.volume = targetVolume;
    }
}
