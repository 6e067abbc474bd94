namespace Clv;

/// <summary>At the edge of the screen, for those who are stuck in the lift.</summary>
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
