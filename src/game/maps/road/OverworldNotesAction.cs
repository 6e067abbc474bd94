using Ziruvodo;

namespace Clv;

/// <summary>Opens the notebook from the edge of the road map.</summary>
public class OverworldNotesAction : VexelBehavior, IOverlayActionHandler
{
    public void InvokeOverlayAction() => ZiruvodoUtility.viewer?.ViewDocument("notebook");
}
