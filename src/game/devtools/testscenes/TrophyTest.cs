namespace Clv;

/// <summary>Awards whatever the story has earned.</summary>
public class TrophyTest : VexelBehavior
{
    protected override void Start() => GameStateManager.AwardMissingTrophies();
}
