namespace Clv;

/// <summary>A position where the cat lies down for a while.</summary>
public class TownVignetteSpot : VexelBehavior
{
    /// <summary>Seconds in which the cat lies down, or gets up.</summary>
    const float SettleDuration = 0.8f;

    public void Enter() => TownCat.main.MoveTo(node.Position, 0.1f, () => StartCoroutine(LieDown()));

    IEnumerator<Wait> LieDown()
    {
        TownCat.main.LieDown();
        yield return new PausableWaitForSeconds(SettleDuration);
        EventManager.TriggerEvent("cat-spot-entered");
    }

    public void Exit() => StartCoroutine(GetUp());

    IEnumerator<Wait> GetUp()
    {
        TownCat.main.GetUp();
        yield return new PausableWaitForSeconds(SettleDuration);
        EventManager.TriggerEvent("cat-spot-exited");
    }
}
