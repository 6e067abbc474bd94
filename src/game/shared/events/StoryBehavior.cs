namespace Clv;

/// <summary>Base class for components that depend on variables of the story. Applies them at the start and after each change.</summary>
public abstract class StoryBehavior : VexelBehavior
{
    protected override void Start()
    {
        ApplyStoryState();
        EventManager.AddEventListener("gamevar-changed", ApplyStoryState);
    }

    protected abstract void ApplyStoryState();

    /// <summary>An empty condition counts as met.</summary>
    protected static bool IsMetOrEmpty(string condition) => GameStateManager.CheckCondition(condition, true);
}
