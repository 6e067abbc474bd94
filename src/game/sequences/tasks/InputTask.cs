namespace Clv;

/// <summary>Input Enable or Disable.</summary>
public class InputTask : BlockingTask
{
    public override void Dispatch()
    {
        switch (args.FirstOrDefault())
        {
            case "Enable": EventManager.TriggerEventSafely("enable-input"); break;
            case "Disable": EventManager.TriggerEventSafely("disable-input"); break;
        }
        Complete();
    }
}
