namespace Clv;

/// <summary>Looks as the story has it: at the start, and again whenever something is remembered.</summary>
public abstract class StoryBehavior : VexelBehavior
{
    protected override void Start()
    {
        ApplyStoryState();
        EventManager.AddEventListener("gamevar-changed", ApplyStoryState);
    }

    protected abstract void ApplyStoryState();

    /// <summary>Who makes no condition allows everything.</summary>
    protected static bool IsMetOrEmpty(string condition) => GameStateManager.CheckCondition(condition, true);
}
