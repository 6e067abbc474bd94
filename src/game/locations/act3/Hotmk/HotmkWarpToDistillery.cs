namespace Clv;

/// <summary>The trip to the distillery.</summary>
public class HotmkWarpToDistillery : VexelBehavior
{
    /// <summary>The player character sets off to this position before the scene changes.</summary>
    public Node walkTarget;

    protected override void Start() => EventManager.AddEventListener("warp-to-distillery", () => StartCoroutine(Warp()));

    IEnumerator<Wait> Warp()
    {
        GameStateManager.SetGameVar("hotmk-entry-point", "donald");
        yield return null;
        Actor.suppressAll = true;
        Marker.main.Lock();
        EventManager.TriggerEvent("disable-input");
        HotmkCamera.main.player.MoveTo(walkTarget);
        yield return Wait.Seconds(5);
        SceneChangeManager.TravelToScene("Distillery");
    }
}
