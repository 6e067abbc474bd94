/*
 * Changes the slides of a meeting at random, on events or by script calls, and ties their
 * brightness to BureauLighting.blend. Each change goes through SetSlide, which starts ChangeSlide
 * and keeps switchingSlide set until it has ended. Between changes, LateUpdate sets the brightness
 * of the current slide. AdvanceSlides runs from Start on and pauses while HaltAutoAdvance is true.
 * OnWatchSlide, OnMeetingStop and OnFinishSlide cause such a pause, and OnMeetingResume clears
 * their flags.
 */
namespace Clv;

/// <summary>Shows slides in a meeting. They are only visible while the office lights are down.</summary>
public class BureauMeeting : VexelBehavior
{
    public static float minSlideDuration = 2, maxSlideDuration = 8;
    const int NumberedSlideCount = 10, SlideEventCount = 16;

    public BureauMeetingSlide[] slides = [];
    /// <summary>Lets the player watch the slides more closely.</summary>
    public Actor slideActor;
    public BureauWorkerTrigger workerTrigger;
    /// <summary>Look target of the audience. It is at <see cref="screenPoi"/> in the dark, and at <see cref="callPoi"/>, the speaker, while the lights are on.</summary>
    public Node poi, screenPoi, callPoi;
    public int slideIndex;
    public bool switchingSlide, suppressSlideActor, autoAdvance;
    public int nextSlide;

    /// <summary>
    /// Without a lighting object this is 0, so the office counts as lit and the slides stay
    /// invisible.
    /// </summary>
    static float Darkness => BureauLighting.main.OrNull()?.blend ?? 0;
    public bool LightsOn => Darkness < 0.8f;
    /// <summary>
    /// Rises from 0 at a darkness of 0.8 to 1 at 0.9, so 0.85 gives 0.5. It starts at the limit
    /// used by LightsOn, so a slide has no brightness while the lights count as on.
    /// </summary>
    public float LightLevel => Lerp.Linear(0, 1, Darkness, 0.8f, 0.1f);
    public bool HaltAutoAdvance => !autoAdvance || LightsOn || switchingSlide || suppressSlideActor;

    protected override void Start()
    {
        EventManager.AddEventListener("meeting-resume", OnMeetingResume);
        EventManager.AddEventListener("finish-slide", OnFinishSlide);
        // Events with higher numbers show the last numbered slide.
        for (int number = 1; number <= SlideEventCount; number++)
        {
            // Event slide-1 gives index 0, slide-10 gives 9, and slide-13 gives 9 too. The
            // variable is declared inside the loop so that each listener keeps its own index.
            int slide = Math.Min(number, NumberedSlideCount) - 1;
            EventManager.AddEventListener("slide-" + number, () => SetSlide(slide));
        }
        for (int i = 1; i < slides.Length; i++) slides[i].SetActive(false);
        autoAdvance = true;
        StartCoroutine(AdvanceSlides());
    }

    protected override void LateUpdate()
    {
        // During a change ChangeSlide sets the brightness, and writing it here as well would undo
        // its fade.
        if (!switchingSlide && slides.Length > 0) slides[slideIndex].SetIntensity(LightLevel);
        slideActor.suppress = LightsOn || suppressSlideActor;
        poi.Position = (LightsOn ? callPoi : screenPoi).Position;
    }

    // ---- script methods

    public void OnMeetingStop() => suppressSlideActor = true;

    public void OnMeetingResume()
    {
        suppressSlideActor = false;
        autoAdvance = true;
    }

    /// <summary>
    /// Stops the random changes, so that the slide being watched stays. Slide events can still
    /// replace it.
    /// </summary>
    public void OnWatchSlide()
    {
        autoAdvance = false;
        workerTrigger.suppress = true;
    }

    /// <summary>Makes the audience look at the player character without waiting for the timeout.</summary>
    public void OnFinishSlide()
    {
        // This also halts the random changes until OnMeetingResume.
        suppressSlideActor = true;
        workerTrigger.suppress = false;
        workerTrigger.visitTime = float.PositiveInfinity;
    }

    public void OnSlide1() => SetSlide(0);
    public void OnSlide2() => SetSlide(1);
    public void OnSlide3() => SetSlide(2);
    public void OnSlide4() => SetSlide(3);
    public void OnSlide5() => SetSlide(4);
    public void OnSlide6() => SetSlide(5);
    public void OnSlide7() => SetSlide(6);
    public void OnSlide8() => SetSlide(7);
    public void OnSlide9() => SetSlide(8);
    public void OnSlide10() => SetSlide(9);
    public void OnSlide11() => SetSlide(9);
    public void OnSlide12() => SetSlide(9);
    public void OnSlide13() => SetSlide(9);
    public void OnSlide14() => SetSlide(9);
    public void OnSlide15() => SetSlide(9);
    public void OnSlide16() => SetSlide(9);

    public void NextSlide() => SetSlide(slideIndex + 1);

    public void SetSlide(int newIndex)
    {
        // A request during a running change is dropped, not queued.
        if (switchingSlide || slides.Length == 0) return;
        switchingSlide = true;
        // Wraps past the end: with 4 slides, index 4 becomes 0 and index 9 becomes 1. The index
        // must not be negative, because % would keep the sign.
        nextSlide = newIndex % slides.Length;
        StartCoroutine(ChangeSlide());
    }

    // ---- slide changes

    IEnumerator<Wait> ChangeSlide()
    {
        var slide = slides[slideIndex];
        for (float t = 0; t < 1;)
        {
            t += 10 * Clock.Delta;
            // t grows by 10 per second, so each half of the change takes about 0.1 seconds. The
            // last step can pass 1, hence the clamp.
            slide.SetIntensity((1 - Math.Clamp(t, 0, 1)) * LightLevel);
            slide.SetPosition(new Vector3(0, 0, 0.1f * t));
            // The last step does not wait, so the next slide takes over in the same frame.
            if (t < 1) yield return null;
        }
        slide.SetPosition(default);
        slide.SetActive(false);
        slideIndex = nextSlide;
        slide = slides[slideIndex];
        slide.SetActive(true);
        for (float t = 0; t < 1;)
        {
            t += 10 * Clock.Delta;
            slide.SetIntensity(Math.Clamp(t, 0, 1) * LightLevel);
            slide.SetPosition(new Vector3(0, 0, -0.1f * (1 - t)));
            if (t < 1) yield return null;
        }
        slide.SetPosition(default);
        switchingSlide = false;
    }

    IEnumerator<Wait> AdvanceSlides()
    {
        while (true)
        {
            while (HaltAutoAdvance) yield return null;
            yield return Wait.Seconds(SharedRandom.Range(minSlideDuration, maxSlideDuration));
            // Lights and flags may have changed during the wait, so they are checked again.
            if (HaltAutoAdvance || slides.Length < 2) continue;
            int randomIndex = SharedRandom.Range(0, slides.Length - 1);
            // Leaves out the current slide: with slideIndex 1, draws of 0, 1 and 2 become 0, 2 and
            // 3.
            SetSlide(randomIndex < slideIndex ? randomIndex : randomIndex + 1);
        }
    }
}
