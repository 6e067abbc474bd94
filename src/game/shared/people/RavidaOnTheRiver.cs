namespace Clv;

/// <summary>
/// Ravida in act 4. His left leg has worked the night shift: it is translucent and glows faintly.
/// He wears his cap if the player has asked for it, or flowers instead once the palm colony has been found.
/// </summary>
public class RavidaOnTheRiver : VexelBehavior
{
    protected override void Create()
    {
        string meshName = GameStateManager.CheckCondition("!(riverworld-palm-colony=uncharted)") ? "RavidaWithFlowers"
            : GameStateManager.CheckCondition("two:storage-cap=taken") ? "RavidaOnNightShift" : "RavidaOnNightShiftWithoutCap";
        node.GetInChildren<SkinnedMesh>().mesh = Resources.Find<Mesh>(meshName);
        Templates.Create("ShinLight", Find("Rig/Hips/HipL/KneeL"));
    }
}
