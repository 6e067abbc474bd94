namespace Clv;

/// <summary>The errand: a drop of spirit, from below the graveyard.</summary>
public class HotmkWarpToDistillery : VexelBehavior
{
    /// <summary>They set off, and the picture fades on the way.</summary>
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
