namespace Clv;

/// <summary>Leaves for another scene.</summary>
public class TravelToSceneAction : ActorAction
{
    public string destinationSceneName = "";

    /// <summary>Nobody is offered a place that does not exist.</summary>
    public override bool IsActive => base.IsActive && Stage.HasScene(destinationSceneName);

    public override void OnActionReady() => SceneChangeManager.TravelToScene(destinationSceneName);
}
