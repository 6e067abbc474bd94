namespace Clv;

/// <summary>Deactivates its node if the condition is not met when the component starts.</summary>
public class ConditionalObject : VexelBehavior
{
    public string condition = "";
    public bool debugIgnoreConditions;

    protected override void Start()
    {
        if (DebugManager.Debug && debugIgnoreConditions) return;
        if (!GameStateManager.CheckCondition(condition)) node.IsActive = false;
    }
}
