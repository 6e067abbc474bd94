namespace Clv;

/// <summary>Makes the island the entry point as soon as a character reaches the boardwalk for the first time.</summary>
public class HotmkSetSavedPositionToBoardwalk : VexelBehavior
{
    void OnTriggerEnter(Collider other)
    {
        if (!GameStateManager.CheckCondition("!hotmk-set-boardwalk-point", false)) return;
        GameStateManager.SetGameVar("hotmk-entry-point", "donald");
        GameStateManager.SetGameVar("hotmk-set-boardwalk-point", true);
    }
}
