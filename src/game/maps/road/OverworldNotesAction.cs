using Ziruvodo;

namespace Clv;

/// <summary>Overlay button on the road map, which opens the notebook.</summary>
public class OverworldNotesAction : VexelBehavior, IOverlayActionHandler
{
    public void InvokeOverlayAction() => ZiruvodoUtility.viewer?.ViewDocument("notebook");
}
