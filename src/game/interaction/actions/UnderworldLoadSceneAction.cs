namespace Clv;

/// <summary>From the roads below into a place.</summary>
public class UnderworldLoadSceneAction : TravelToSceneAction
{
    const float Delay = 1;

    public override void OnActionReady()
    {
        UnderworldSounds.main.OrNull()?.KillReverb();
        EventManager.TriggerEvent("underworld-load-scene");
        GameStateManager.SetGameVar("underworld-location", name);
        GameStateManager.Save();
        StartCoroutine(TimeUtils.Delay(base.OnActionReady, Delay));
    }
}
