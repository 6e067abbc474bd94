namespace Clv;

/// <summary>From the road map into a place.</summary>
public class OverworldLoadSceneAction : TravelToSceneAction
{
    public override void OnActionReady()
    {
        EventManager.TriggerEventSafely("overworld-load-scene");
        GameStateManager.Save();
        base.OnActionReady();
    }
}
