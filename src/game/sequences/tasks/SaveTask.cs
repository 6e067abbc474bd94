namespace Clv;

/// <summary>Save: saves the game, unless saving is disabled.</summary>
public class SaveTask : BlockingTask
{
    public override void Dispatch()
    {
        GameStateManager.SaveUnlessDisabled();
        Complete();
    }
}
