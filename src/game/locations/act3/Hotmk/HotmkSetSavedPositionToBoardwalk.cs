namespace Clv;

/// <summary>Who has been down here once comes back down here.</summary>
public class HotmkSetSavedPositionToBoardwalk : VexelBehavior
{
    void OnTriggerEnter(Collider other)
    {
        if (!GameStateManager.CheckCondition("!hotmk-set-boardwalk-point", false)) return;
        GameStateManager.SetGameVar("hotmk-entry-point", "donald");
        GameStateManager.SetGameVar("hotmk-set-boardwalk-point", true);
    }
}
