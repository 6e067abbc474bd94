namespace Clv;

/// <summary>Fades in the ambience of a cave before the truck drives underground, then fades out both sounds.</summary>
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
