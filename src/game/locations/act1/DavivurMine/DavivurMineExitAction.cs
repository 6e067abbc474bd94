namespace Clv;

/// <summary>Takes Ravida out of the mine.</summary>
public class DavivurMineExitAction : ActorAction
{
    public override void OnActionReady()
    {
        SceneChangeManager.TravelToScene("DavivurValleyOutro");
        Release();
    }
}
