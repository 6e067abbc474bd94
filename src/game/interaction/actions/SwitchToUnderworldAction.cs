namespace Clv;

/// <summary>Asks for confirmation, and returns to the map of the underground ring road.</summary>
public class SwitchToUnderworldAction : LeavingAction
{
    public string currentUnderworldLocationName = "";

    protected override void Travel()
    {
        GameStateManager.SetGameVar("underworld-location", currentUnderworldLocationName);
        SceneChangeManager.LoadUnderworld();
    }
}
