namespace Clv;

/// <summary>From the mine on he limps, and his cap is still down there.
/// From the third act on the leg has been on the night shift: one can see through it, and it gives a little light.</summary>
public class RavidaAfterTheMine : VexelBehavior
{
    protected override void Create()
    {
        if (GameStateManager.main.currentAct is not (GameStateManager.Act.ActThree or GameStateManager.Act.ActFour) || !GameStateManager.CheckCondition("ravida-limp", false))
        {
            node.Add<RavidaLimp>();
            return;
        }
        node.Add(new RavidaLimp { meshWithHat = Resources.Find<Mesh>("RavidaOnNightShift"), meshWithoutHat = Resources.Find<Mesh>("RavidaOnNightShiftWithoutCap") });
        Templates.Make("ShinLight", Find("Rig/Hips/HipL/KneeL"));
    }
}
