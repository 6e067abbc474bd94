namespace Clv;

/// <summary>The script line "Save".</summary>
public class SaveTask : BlockingTask
{
    public override void Dispatch()
    {
        GameStateManager.SaveUnlessDisabled();
        Complete();
    }
}
