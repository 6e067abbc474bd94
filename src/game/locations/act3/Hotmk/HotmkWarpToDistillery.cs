namespace Clv;

/// <summary>The errand: a drop of spirit, from below the graveyard.</summary>
public class HotmkWarpToDistillery : VexelBehavior
{
    protected override void Start() => EventManager.AddEventListener("warp-to-distillery", () => Run(Warp()));

    static IEnumerator<Wait> Warp()
    {
        GameStateManager.SetGameVar("hotmk-entry-point", "donald");
        yield return null;
        Actor.suppressAll = true;
        Marker.main.Lock();
        EventManager.TriggerEvent("disable-input");
        yield return Wait.Seconds(5);
        SceneChangeManager.TravelToScene("Distillery");
    }
}
