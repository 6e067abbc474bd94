namespace Clv;

/// <summary><c>Input Enable or Disable</c>: enables or disables the player's input.</summary>
public class InputTask : BlockingTask
{
    public override void Dispatch()
    {
        switch (args.FirstOrDefault())
        {
            case "Enable": EventManager.RaiseEventSafely("enable-input"); break;
            case "Disable": EventManager.RaiseEventSafely("disable-input"); break;
        }
        Complete();
    }
}
