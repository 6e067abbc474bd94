namespace Clv;

/// <summary>Takes Ravida up the stairs and out of the mine.</summary>
public class DavivurMineExitAction : ActorAction
{
    public override void OnActionReady()
    {
        SceneChangeManager.TravelToScene("DavivurValleyOutro");
        Release();
    }
}
