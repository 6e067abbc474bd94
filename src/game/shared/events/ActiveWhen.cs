namespace Clv;

/// <summary>Its node is there while the story says so.</summary>
public class ActiveWhen : StoryBehavior
{
    public string condition = "";

    protected override void ApplyStoryState() => node.Active = IsMetOrEmpty(condition);
}
