namespace Clv;

/// <summary>Returns to the road map, if <see cref="showPromptDialog"/> is set only after a confirmation.</summary>
public class SwitchToOverworldAction : LeavingAction
{
    /// <summary>Whether the player has to confirm.</summary>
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
