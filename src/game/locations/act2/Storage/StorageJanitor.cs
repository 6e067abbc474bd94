/*
 * Plays the slide change clip in an endless coroutine, beginning with the first pass after Start.
 * OnRemoveSlide and OnPlaceSlide fade the sheet up and back down, on the material instance that
 * Start fetches.
 */
namespace Clv;

/// <summary>The janitor, who shows slides and changes them at regular intervals.</summary>
public class StorageJanitor : VexelBehavior
{
    const string ClipName = "StorageJanitorChangeSlide";
    const float SlideBrightness = 0.75f, EmptyBrightness = 1, FadeSpeed = 4;

    public float delayBetweenSlides = 20;
    /// <summary>The sheet, which is brighter without a slide.</summary>
    public Node glow;
    /// <summary>
    /// Checked only between slides: a change under way finishes, and once the delay has run out,
    /// unpausing brings the next slide at once.
    /// </summary>
    public bool pauseCeremony;
    Material light;

    protected override void Start()
    {
        // A layer above the default 0 lets the clip take precedence over animations playing there.
        myAnimation.GetRequiredClip(ClipName).Layer = 1;
        light = glow.Get<Renderer>().material;
        light.Set("_Albedo", SlideBrightness);
        StartCoroutine(AdvanceSlides());
    }

    IEnumerator<Wait> AdvanceSlides()
    {
        while (true)
        {
            while (pauseCeremony) yield return null;
            ChangeSlide();
            yield return Wait.Seconds(delayBetweenSlides);
        }
    }

    public void ChangeSlide() => myAnimation.Play(ClipName);
    public void OnRemoveSlide() => StartCoroutine(Fade(SlideBrightness, EmptyBrightness));
    public void OnPlaceSlide() => StartCoroutine(Fade(EmptyBrightness, SlideBrightness));

    IEnumerator<Wait> Fade(float fromBrightness, float toBrightness)
    {
        for (float progress = 0; progress < 1;)
        {
            // At 4 per second a fade takes a quarter of a second. Progress stops at exactly 1, so
            // the last pass sets the full end brightness.
            progress = Motion.MoveTowards(progress, 1, FadeSpeed * Clock.Delta);
            light.Set("_Albedo", Lerp.EaseInOut(fromBrightness, toBrightness, progress));
            yield return null;
        }
    }
}
