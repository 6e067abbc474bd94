namespace Clv;

/// <summary>Leaves for another scene.</summary>
public class TravelToSceneAction : ActorAction
{
    public string destinationSceneName = "";

    public override void OnActionReady() => SceneChangeManager.TravelToScene(destinationSceneName);
}
