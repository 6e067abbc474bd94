namespace Clv;

/// <summary>Ravida in the fourth act. His left leg has been on the night shift: one can see through it, and it gives a little light.
/// He has his cap if he asked for it, and flowers from the palm colony on.</summary>
public class RavidaOnTheRiver : VexelBehavior
{
    protected override void Create()
    {
        string look = GameStateManager.CheckCondition("!(riverworld-palm-colony=uncharted)") ? "RavidaWithFlowers"
            : GameStateManager.CheckCondition("two:storage-cap=taken") ? "RavidaOnNightShift" : "RavidaOnNightShiftWithoutCap";
        node.GetInChildren<SkinnedMesh>().mesh = Resources.Find<Mesh>(look);
        Templates.Make("ShinLight", Find("Rig/Hips/HipL/KneeL"));
    }
}
