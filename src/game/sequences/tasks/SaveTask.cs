namespace Clv;

public class SaveTask : BlockingTask
{
    public override void Dispatch()
    {
        GameStateManager.SaveOnRequest();
        Complete();
    }
}
