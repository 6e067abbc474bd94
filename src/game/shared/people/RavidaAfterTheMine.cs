namespace Clv;

/// <summary>From the mine on he limps, and his cap is still down there. Who has asked for it wears it again.
/// From the third act on the leg has been on the night shift: one can see through it, and it gives a little light.</summary>
public class RavidaAfterTheMine : VexelBehavior
{
    protected override void Create()
    {
        bool onNightShift = GameStateManager.main.currentAct is GameStateManager.Act.ActThree or GameStateManager.Act.ActFour && GameStateManager.CheckCondition("ravida-limp", false);
        string look = onNightShift ? "RavidaOnNightShift" : "Ravida";
        node.Add(new RavidaLimp { meshWithHat = Resources.Find<Mesh>(look), meshWithoutHat = Resources.Find<Mesh>(look + "WithoutCap"), hasCap = GameStateManager.CheckCondition("two:storage-cap=taken", false) });
        if (onNightShift) Templates.Make("ShinLight", Find("Rig/Hips/HipL/KneeL"));
    }
}
