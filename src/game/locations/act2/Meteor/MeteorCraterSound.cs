namespace Clv;

public class MeteorCraterSound : VexelBehavior
{
    protected override void Start() => Run(FadeIn());

    static IEnumerator<Wait> FadeIn()
    {
        yield return null;
        AudioManager.FadeInTag("ambience", 5);
    }
}
