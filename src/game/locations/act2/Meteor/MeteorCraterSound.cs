namespace Clv;

/// <summary>The night comes up softly around the crater.</summary>
public class MeteorCraterSound : VexelBehavior
{
    protected override void Start() => StartCoroutine(FadeIn());

    static IEnumerator<Wait> FadeIn()
    {
        yield return null;
        AudioManager.FadeInTag("ambience", 5);
    }
}
