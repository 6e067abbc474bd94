namespace Clv;

/// <summary>Travels to the simulation machine's own scene when the player uses the terminal.</summary>
public class HotmkUsePdp : VexelBehavior
{
    protected override void Start() => EventManager.AddEventListener("use-pdp", OnUsePdp);

    void OnUsePdp()
    {
        EventManager.TriggerEvent("disable-input");
        Actor.suppressAll = true;
        Marker.main.Lock();
        GameStateManager.SetGameVar("hotmk-entry-point", "zaveri");
        GameStateManager.Save();
        StartCoroutine(TimeUtils.Delay(() => SceneChangeManager.TravelToScene("Zaveri"), 5));
    }
}
