namespace Clv;

/// <summary>Records that the player has been here.</summary>
public class TavernStart : VexelBehavior
{
    protected override void Start() => GameStateManager.SetGameVar("overworld-saw-tavern", "true", true);
}
