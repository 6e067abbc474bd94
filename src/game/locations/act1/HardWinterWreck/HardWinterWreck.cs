namespace Clv;

/// <summary>The wreck of the Hard Winter: a removal truck with its load standing on the road.</summary>
public class HardWinterWreck : VexelBehavior
{
    public Sound ambienceSound, suspenseSound;

    protected override void Start()
    {
        GameStateManager.SetGameVar("visited-hard-winter-wreck", "true", true);
        AudioManager.PlayClip(ambienceSound, true, 0.25f);
        if (AudioManager.PlayClip(suspenseSound, true, 0.05f) is { } suspense) StartCoroutine(suspense.FadeIn(10));
    }
}
