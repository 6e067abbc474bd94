namespace Clv;

/// <summary>From the mine on he limps, and his cap is still down there. Who has asked for it wears it again.
/// From the third act on the leg has been on the night shift: one can see through it, and it gives a little light.</summary>
public class RavidaAfterTheMine : VexelBehavior
{
    RavidaLimp limp;

    protected override void Create()
    {
        bool onNightShift = GameStateManager.main.currentAct is GameStateManager.Act.ActThree or GameStateManager.Act.ActFour && GameStateManager.CheckCondition("ravida-limp", false);
        string look = onNightShift ? "RavidaOnNightShift" : "Ravida";
        string limping = GameStateManager.CheckCondition("two:storage-cap=taken", false) ? look : look + "WithoutCap";
        node.Add(limp = new RavidaLimp { meshWithHat = Resources.Find<Mesh>(look), meshWithoutHat = Resources.Find<Mesh>(limping) });
        if (onNightShift) Templates.Make("ShinLight", Find("Rig/Hips/HipL/KneeL"));
    }

    /// <summary>Somebody has handed it to him.</summary>
    public void PutOnCap() => limp.skinnedMeshRenderer.mesh = limp.meshWithoutHat = limp.meshWithHat;
}
