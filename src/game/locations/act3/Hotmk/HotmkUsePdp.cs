namespace Clv;

/// <summary>At the terminal: the machine takes the whole picture.</summary>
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
