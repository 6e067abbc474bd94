namespace Clv;

/// <summary>What one sees before one has opened one's eyes. They blink once: it is brighter than one remembers.</summary>
public class TugboatEyelids : VexelBehavior
{
    /// <summary>After so many seconds one is told what could be done about it.</summary>
    const float Patience = 6;

    /// <summary>A word for those who wait, before the camera or on the screen.</summary>
    public Node hint, classicHint;
    float closedFor;

    protected override void LateUpdate()
    {
        float woken = TugboatStaging.main.intro ? 1 - TugboatStaging.main.introBlend : 1;
        float open = Lerp.EaseInOut(0, 0.22f, woken, 0, 0.04f) - Lerp.EaseInOut(0, 0.2f, woken, 0.05f, 0.03f) + Lerp.EaseInOut(0, 1.2f, woken, 0.09f, 0.22f);
        myRenderer.enabled = open < 1.2f;
        myRenderer.material.Set("_Open", open);
        closedFor = woken == 0 ? closedFor + Clock.Delta : 0;
        hint.Active = classicHint.Active = closedFor > Patience;
    }
}
