namespace Clv;

/// <summary>Who drives off after the bridge has been mended comes back over the bridge.</summary>
public class HotmkRoadBack : VexelBehavior
{
    protected override void Start() => EventManager.AddEventListener("leaving-area", () =>
    {
        if (GameStateManager.CheckCondition("hotmk-talked-to-donald-and-zari-after-zaveri", false)) GameStateManager.SetGameVar("hotmk-entry-point", "fixed-bridge");
    });
}
