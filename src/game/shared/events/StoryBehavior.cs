namespace Clv;

/// <summary>Looks as the story has it: at the start, and again whenever something is remembered.</summary>
public abstract class StoryBehavior : VexelBehavior
{
    protected override void Start()
    {
        AsTheStoryStands();
        EventManager.AddEventListener("gamevar-changed", AsTheStoryStands);
    }

    protected abstract void AsTheStoryStands();

    /// <summary>Who makes no condition allows everything.</summary>
    protected static bool Allows(string condition) => GameStateManager.CheckCondition(condition, true);
}
