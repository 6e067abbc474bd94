namespace Clv;

/// <summary>
/// Ravida after the mine. If he limps, he has also lost his cap, unless the player has asked for it.
/// If he limps in act 3 or 4, his injured leg has worked the night shift: it is translucent and glows faintly.
/// </summary>
public class RavidaAfterTheMine : VexelBehavior
{
    protected override void Create()
    {
        bool isOnNightShift = GameStateManager.main.currentAct is GameStateManager.Act.ActThree or GameStateManager.Act.ActFour && GameStateManager.CheckCondition("ravida-limp", false);
        string meshName = isOnNightShift ? "RavidaOnNightShift" : "Ravida";
        node.Add(new RavidaLimp { meshWithHat = Resources.Find<Mesh>(meshName), meshWithoutHat = Resources.Find<Mesh>(meshName + "WithoutCap"), hasCap = GameStateManager.CheckCondition("two:storage-cap=taken", false) });
        if (isOnNightShift) Templates.Create("ShinLight", Find("Rig/Hips/HipL/KneeL"));
    }
}
