namespace Clv;

/// <summary>A truck in the mist, and somewhere in front of it a way in.</summary>
public class DavivurValleyIntro : VexelBehavior
{
    protected override void Start() => EventManager.AddEventListener("davivur-valley-enter-mine", () =>
    {
        Actor.suppressAll = true;
        SceneChangeManager.TravelToScene("DavivurMinePortal");
    });
}
