namespace Clv;

/// <summary>Enters a location from the road map.</summary>
public class OverworldLoadSceneAction : TravelToSceneAction
{
    public override void OnActionReady()
    {
        EventManager.RaiseEventSafely("overworld-load-scene");
        GameStateManager.Save();
        base.OnActionReady();
    }
}
