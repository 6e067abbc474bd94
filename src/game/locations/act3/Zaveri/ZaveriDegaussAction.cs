/*
 * Keeps the button disabled until an event enables it, and turns a press into the "degauss" event,
 * which ZaveriDegauss and ZaveriDialogManager handle.
 */
namespace Clv;

/// <summary>The degauss button. Available in the close-up, after a conversation has mentioned it.</summary>
public class ZaveriDegaussAction : VexelBehavior, IOverlayActionHandler
{
    public OverlayAction overlayAction;

    protected override void Create()
    {
        overlayAction = Get<OverlayAction>();
        DisableAction();
        EventManager.AddEventListener("enable-degauss-action", EnableAction);
        EventManager.AddEventListener("disable-degauss-action", DisableAction);
    }

    public void EnableAction()
    {
        // The close-up can come before the mention, so the enabling event alone is not enough; the
        // game variable must be set too.
        if (GameStateManager.CheckCondition("zaveri-degausser-mentioned", false)) overlayAction.isEnabled = true;
    }

    public void DisableAction() => overlayAction.isEnabled = false;

    public void InvokeOverlayAction() => EventManager.TriggerEvent("degauss");
}
