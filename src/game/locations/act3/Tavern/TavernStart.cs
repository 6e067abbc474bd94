namespace Clv;

/// <summary>The road remembers who has been here.</summary>
public class TavernStart : VexelBehavior
{
    protected override void Start() => GameStateManager.SetGameVar("overworld-saw-tavern", "true", true);
}
