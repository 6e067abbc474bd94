namespace Clv;

/// <summary>Fades in the sounds around the crater.</summary>
public class MeteorCraterSound : VexelBehavior
{
    protected override void Start() => StartCoroutine(FadeIn());

    static IEnumerator<Wait> FadeIn()
    {
        yield return null;
        AudioManager.FadeInTag("ambience", 5);
    }
}
