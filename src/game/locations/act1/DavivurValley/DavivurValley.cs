namespace Clv;

/// <summary>The name under which the road knows the valley: before the mine it is one place, afterwards another.</summary>
[Order(50)]
public class DavivurValley : VexelBehavior
{
    protected override void Start() =>
        SceneChangeManager.TravelToScene(GameStateManager.CheckCondition("davivur-mine-complete", false) ? "DavivurValleyOutro" : "DavivurValleyIntro");
}
