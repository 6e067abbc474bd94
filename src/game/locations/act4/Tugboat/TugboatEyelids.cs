namespace Clv;

/// <summary>The closed eyelids while the player character wakes up. They open a little, close again as if dazzled, and then open fully.</summary>
public class TugboatEyelids : VexelBehavior
{
    /// <summary>Seconds with closed eyes until a hint tells the player what to do.</summary>
    const float HintDelay = 6;

    /// <summary>The hint in the Modern style, in front of the camera, and in the Classic style, on the screen.</summary>
    public Node hint, classicHint;
    float closedDuration;

    protected override void LateUpdate()
    {
        float wakeProgress = TugboatStaging.main.intro ? 1 - TugboatStaging.main.introBlend : 1;
        float open = Lerp.EaseInOut(0, 0.22f, wakeProgress, 0, 0.04f) - Lerp.EaseInOut(0, 0.2f, wakeProgress, 0.05f, 0.03f) + Lerp.EaseInOut(0, 1.2f, wakeProgress, 0.09f, 0.22f);
        myRenderer.enabled = open < 1.2f;
        myRenderer.material.Set("_Open", open);
        closedDuration = wakeProgress == 0 ? closedDuration + Clock.Delta : 0;
        hint.IsActive = classicHint.IsActive = closedDuration > HintDelay;
    }
}
