namespace Clv;

/// <summary>He limps, and so does his umbrella.</summary>
public class MuseumRavidaUmbrella : MuseumCharacterUmbrella
{
    public RavidaLimp limp;

    protected override void SetUp()
    {
        base.SetUp();
        limp = Get<RavidaLimp>();
    }

    public override void UpdateAnimation()
    {
        if (!limp.Exists() || !limp.limpEnabled) base.UpdateAnimation();
        else Follow(limp.idleState, limp.idleState.weight, limp.walkState, MathF.Max(limp.walkState.weight - limp.idleState.weight, 0));
    }
}
