namespace Clv;

public partial class GameStateManager
{
    /// <summary>Every trophy whose story condition holds.</summary>
    public static void AwardMissingTrophies() { }
    public static void SetConsolePresence() { }
}
