namespace Clv;

/// <summary>The engine goes below, and for a while one hears where that is.</summary>
public class BarricadeTruckAudioFade : VexelBehavior
{
    const string Cave = "cave-ambience";

    protected override void Start() => StartCoroutine(GoBelow());

    static IEnumerator<Wait> GoBelow()
    {
        yield return Wait.Seconds(6);
        AudioEventManager.main.FadeIn(Cave, 0.1f);
        yield return Wait.Seconds(12);
        AudioManager.FadeOutTag("truck", 6);
        yield return Wait.Seconds(2);
        AudioEventManager.main.FadeOut(Cave, 0.25f);
    }
}
