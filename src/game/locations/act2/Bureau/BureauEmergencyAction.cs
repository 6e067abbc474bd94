namespace Clv;

/// <summary>The button that calls for help when the party is stuck in the elevator.</summary>
public class BureauEmergencyAction : VexelBehavior, IOverlayActionHandler
{
    public OverlayAction overlayAction;

    protected override void Create()
    {
        overlayAction = Get<OverlayAction>();
        overlayAction.Hide();
    }

    protected override void Start()
    {
        EventManager.AddEventListener("show-emergency-action", overlayAction.Show);
        EventManager.AddEventListener("hide-emergency-action", overlayAction.Hide);
    }

    public void InvokeOverlayAction()
    {
        if (BureauElevatorFix.main is { } fix) fix.reset1 = true;
    }
}
