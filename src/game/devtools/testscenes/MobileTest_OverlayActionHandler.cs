namespace Clv;

/// <summary>Logs by which mechanism a button has called this component.</summary>
public class MobileTest_OverlayActionHandler : VexelBehavior, IOverlayActionHandler
{
    OverlayAction overlayAction;
    OverlayLabel overlayLabel;

    protected override void Create()
    {
        overlayAction = Get<OverlayAction>();
        overlayAction.actionHandlers += ActionDelegate;
    }

    protected override void Start() => overlayLabel = OverlayManager.main.elementsById["DegaussLabel"] as OverlayLabel;

    public void InvokeOverlayAction()
    {
        overlayLabel.SetLabel(name, true);
        Log.Info(name + " / IOverlayActionHandler interface");
    }

    /// <summary>Called by a symbol of the Classic screen on the same node.</summary>
    public void OnActionSelected() => Log.Info(name + " / legacy SendMessage");

    void ActionDelegate() => Log.Info(name + " / actionHandlers delegate");
}
