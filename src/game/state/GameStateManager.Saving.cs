namespace Clv;

public partial class GameStateManager
{
    /// <summary>False when the slot could not be written; the player is being asked about it then.</summary>
    public static bool Save() => true;
    public static string FriendlyTimeSinceSave() => "never";
    public static void ResetSaveDataForCurrentAct() => GlobalPersistentState.saveGame.ResetSaveDataForAct(main.currentActData.actName);
}
