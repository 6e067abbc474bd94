namespace Clv;

/// <summary>Travels to another scene.</summary>
public class TravelToSceneAction : ActorAction
{
    public string destinationSceneName = "";

    /// <summary>Not available if the scene does not exist.</summary>
    public override bool IsActive => base.IsActive && Stage.HasScene(destinationSceneName);

    public override void OnActionReady() => SceneChangeManager.TravelToScene(destinationSceneName);
}
