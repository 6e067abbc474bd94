namespace Clv;

/// <summary>The valley before the mine. Continues at the mine's entrance when the player chooses to enter it.</summary>
public class DavivurValleyIntro : VexelBehavior
{
    protected override void Start() => EventManager.AddEventListener("davivur-valley-enter-mine", () =>
    {
        Actor.suppressAll = true;
        SceneChangeManager.TravelToScene("DavivurMinePortal");
    });
}
