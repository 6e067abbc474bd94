namespace Clv;

/// <summary>The scene that the road map enters. It continues with the valley as it is before or after the mine.</summary>
[Order(50)]
public class DavivurValley : VexelBehavior
{
    protected override void Start() =>
        SceneChangeManager.TravelToScene(GameStateManager.CheckCondition("davivur-mine-complete", false) ? "DavivurValleyOutro" : "DavivurValleyIntro");
}
