namespace Clv;

/// <summary>The janitor, who shows slides and changes them at regular intervals.</summary>
public class StorageJanitor : VexelBehavior
{
    const string Change = "StorageJanitorChangeSlide";
    const float Covered = 0.75f, Bare = 1, Speed = 4;

    public float delayBetweenSlides = 20;
    /// <summary>Light of the projector, which is brighter without a slide.</summary>
    public Node glow;
    public bool pauseCeremony;
    Material light;

    protected override void Start()
    {
        myAnimation.GetRequiredClip(Change).layer = 1;
        light = glow.Get<Renderer>().material;
        light.Set("_Albedo", Covered);
        StartCoroutine(Ceremony());
    }

    IEnumerator<Wait> Ceremony()
    {
        while (true)
        {
            while (pauseCeremony) yield return null;
            ChangeSlide();
            yield return Wait.Seconds(delayBetweenSlides);
        }
    }

    public void ChangeSlide() => myAnimation.Play(Change);
    public void OnRemoveSlide() => StartCoroutine(Fade(Covered, Bare));
    public void OnPlaceSlide() => StartCoroutine(Fade(Bare, Covered));

    IEnumerator<Wait> Fade(float from, float to)
    {
        for (float share = 0; share < 1;)
        {
            share = Motion.MoveTowards(share, 1, Speed * Clock.Delta);
            light.Set("_Albedo", Lerp.EaseInOut(from, to, share));
            yield return null;
        }
    }
}
