namespace Clv;

/// <summary>Back to the roads below.</summary>
public class SwitchToUnderworldAction : LeavingAction
{
    public string currentUnderworldLocationName = "";

    protected override void Travel()
    {
        GameStateManager.SetGameVar("underworld-location", currentUnderworldLocationName);
        SceneChangeManager.LoadUnderworld();
    }
}
