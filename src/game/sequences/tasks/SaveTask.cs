namespace Clv;

/// <summary><c>Save</c>: saves the game, unless saving is disabled.</summary>
public class SaveTask : BlockingTask
{
    public override void Dispatch()
    {
        GameStateManager.SaveUnlessDisabled();
        Complete();
    }
}
