namespace Clv;

/// <summary>Enters a location from the map of the underground ring road.</summary>
public class UnderworldLoadSceneAction : TravelToSceneAction
{
    /// <summary>Time until the scene changes, in seconds.</summary>
    const float Delay = 1;

    public override void OnActionReady()
    {
        UnderworldSounds.main.OrNull()?.KillReverb();
        EventManager.TriggerEventSafely("underworld-load-scene");
        GameStateManager.SetGameVar("underworld-location", name);
        GameStateManager.Save();
        StartCoroutine(TimeUtils.Delay(base.OnActionReady, Delay));
    }
}
