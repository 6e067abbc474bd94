namespace Clv;

/// <summary>Awards all trophies that the player has earned.</summary>
public class TrophyTest : VexelBehavior
{
    protected override void Start() => GameStateManager.AwardMissingTrophies();
}
