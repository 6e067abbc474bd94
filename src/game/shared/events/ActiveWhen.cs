namespace Clv;

/// <summary>Its node is there while the story says so.</summary>
public class ThereWhile : StoryBehavior
{
    public string condition = "";

    protected override void AsTheStoryStands() => node.Active = Allows(condition);
}
