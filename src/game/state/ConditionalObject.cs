namespace Clv;

/// <summary>An object that is only there when its condition holds at the scene's start.</summary>
public class ConditionalObject : VexelBehavior
{
    public string condition = "";
    public bool debugIgnoreConditions;

    protected override void Start()
    {
        if (DebugManager.Debug && debugIgnoreConditions) return;
        if (!GameStateManager.CheckCondition(condition)) node.Active = false;
    }
}
