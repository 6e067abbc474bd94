namespace Clv;

/// <summary>Stands on the map, with its picture, as soon as the story has a way into it.</summary>
public class OverworldPlace : StoryBehavior
{
    protected override void ApplyStoryState() => node.Active = node.GetAllInChildren<TravelToSceneAction>().Exists(way => way.IsActive);
}
