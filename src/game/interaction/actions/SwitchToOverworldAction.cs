namespace Clv;

/// <summary>Back to the road map.</summary>
public class SwitchToOverworldAction : LeavingAction
{
    /// <summary>Otherwise the player leaves without a question.</summary>
    public bool showPromptDialog = true;
    public string currentOverworldLocationName = "";

    public override void OnActionStart()
    {
        if (showPromptDialog) base.OnActionStart();
    }

    public override void OnActionReady()
    {
        if (showPromptDialog) base.OnActionReady();
        else Leave();
    }

    protected override void Travel()
    {
        GameStateManager.SetGameVar("overworld-location", currentOverworldLocationName);
        SceneChangeManager.LoadOverworld();
    }
}
