namespace Clv;

/// <summary>From the mine on he limps, and his cap is still down there. Until then he walks as the place has it.</summary>
public class RavidaAfterTheMine : VexelBehavior
{
    protected override void Create()
    {
        if (GameStateManager.CheckCondition("ravida-limp", false)) node.Add<RavidaLimp>();
    }
}
