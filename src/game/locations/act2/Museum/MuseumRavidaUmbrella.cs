namespace Clv;

/// <summary>Keeps the arm with the umbrella in step with Ravida's limp.</summary>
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
        else BlendArm(limp.idleState, limp.idleState.Weight, limp.walkState, MathF.Max(limp.walkState.Weight - limp.idleState.Weight, 0));
    }
}
