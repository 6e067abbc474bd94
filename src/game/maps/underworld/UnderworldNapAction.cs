namespace Clv;

/// <summary>Overlay button for a nap. It appears when naps have become available.</summary>
public class UnderworldNapAction : VexelBehavior, IOverlayActionHandler
{
    public OverlayAction overlayAction;

    protected override void Create()
    {
        overlayAction = Get<OverlayAction>();
        overlayAction.Hide();
    }

    protected override void Start()
    {
        EventManager.AddEventListener("nap-unlocked", overlayAction.Show);
        if (GameStateManager.CheckCondition("underworld-nap-unlocked")) overlayAction.Show();
    }

    public void InvokeOverlayAction() => EventManager.TriggerEvent("start-napping");
}
