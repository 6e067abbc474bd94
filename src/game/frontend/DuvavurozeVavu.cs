// Waits for its owner.
namespace Clv;

public class DuvavurozeVavu : VexelBehavior
{
    /// <summary>The game was started in a scene of its own, not at its beginning.</summary>
    public static bool singleSceneBuild = true;
}
