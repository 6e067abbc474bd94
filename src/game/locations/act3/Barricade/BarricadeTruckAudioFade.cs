namespace Clv;

/// <summary>Adds the ambience of a cave when the truck drives underground, then fades out both.</summary>
public class BarricadeTruckAudioFade : VexelBehavior
{
    const string CaveSound = "cave-ambience";

    protected override void Start() => StartCoroutine(FadeToCave());

    static IEnumerator<Wait> FadeToCave()
    {
        yield return Wait.Seconds(6);
        AudioEventManager.main.FadeIn(CaveSound, 0.1f);
        yield return Wait.Seconds(12);
        AudioManager.FadeOutTag("truck", 6);
        yield return Wait.Seconds(2);
        AudioEventManager.main.FadeOut(CaveSound, 0.25f);
    }
}
