namespace Clv;

/// <summary>Activates its node while a condition of the story is met.</summary>
public class ActiveWhen : StoryBehavior
{
    public string condition = "";

    protected override void ApplyStoryState() => node.IsActive = IsMetOrEmpty(condition);
}
