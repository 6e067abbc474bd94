namespace Clv;

/// <summary>Makes the bridge the entry point if the player leaves after it has been repaired.</summary>
public class HotmkSetSavedPositionToBridge : VexelBehavior
{
    protected override void Start() => EventManager.AddEventListener("leaving-area", () =>
    {
        if (GameStateManager.CheckCondition("hotmk-talked-to-donald-and-zari-after-zaveri", false)) GameStateManager.SetGameVar("hotmk-entry-point", "fixed-bridge");
    });
}
