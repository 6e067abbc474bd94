namespace Clv;

public class TavernStart : VexelBehavior
{
    protected override void Start() => GameStateManager.SetGameVar("overworld-saw-tavern", "true", true);
}
