namespace Clv;

/// <summary>Returns to the underground road map.</summary>
public class SwitchToUnderworldAction : LeavingAction
{
    public string currentUnderworldLocationName = "";

    protected override void Travel()
    {
        GameStateManager.SetGameVar("underworld-location", currentUnderworldLocationName);
        SceneChangeManager.LoadUnderworld();
    }
}
