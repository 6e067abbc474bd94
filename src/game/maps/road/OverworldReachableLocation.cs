namespace Clv;

/// <summary>A location with its drawing. It is on the map while one of its actions can lead into a scene.</summary>
public class OverworldReachableLocation : StoryBehavior
{
    protected override void ApplyStoryState() => node.IsActive = node.GetAllInChildren<TravelToSceneAction>().Exists(action => action.IsActive);
}
