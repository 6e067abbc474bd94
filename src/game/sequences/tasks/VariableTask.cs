namespace Clv;

/// <summary><c>Set variable value</c>: changes a variable of the story.</summary>
public class VariableTask : BlockingTask
{
    public override void Dispatch()
    {
        if (args.Count < 2)
        {
            BlockingManager.main.LogError("must specify variable name and value");
            return;
        }
        GameStateManager.SetGameVar(args[0], args[1], true);
        Complete();
    }
}
