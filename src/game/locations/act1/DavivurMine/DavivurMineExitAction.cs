namespace Clv;

/// <summary>Up, and out.</summary>
public class DavivurMineExitAction : ActorAction
{
    public override void OnActionReady()
    {
        SceneChangeManager.TravelToScene("DavivurValleyOutro");
        Release();
    }
}
