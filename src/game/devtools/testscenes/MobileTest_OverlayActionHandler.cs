namespace Clv;

/// <summary>Notes by which of the ways a button at the edge of the screen has reached it.</summary>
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

    /// <summary>Told by a sign on the Classic screen that stands on the same node.</summary>
    public void OnActionSelected() => Log.Info(name + " / legacy SendMessage");

    void ActionDelegate() => Log.Info(name + " / actionHandlers delegate");
}
