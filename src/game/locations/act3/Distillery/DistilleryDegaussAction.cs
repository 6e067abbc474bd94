/*
 * Events switch the overlay button on and off, and a press is passed on as the event
 * "raverav-degauss".
 */
namespace Clv;

/// <summary>The button at the edge of the screen that lets Raverav send out a degaussing pulse.</summary>
public class DistilleryDegaussAction : VexelBehavior, IOverlayActionHandler
{
    public OverlayAction overlayAction;

    protected override void Create() => overlayAction = Get<OverlayAction>();

    protected override void Start()
    {
        foreach (string name in (string[])["mount-shuttle", "disable-degauss"]) EventManager.AddEventListener(name, DisableAction);
        foreach (string name in (string[])["shuttle-passengers-dismounted", "visitors-collected", "enable-degauss", "shuttle-hard-reset"]) EventManager.AddEventListener(name, EnableAction);
        // EnableAction can only switch the button on and does nothing if its conditions fail.
        // Disabling first therefore gives a defined start: off, unless Vidizazov has been met, the
        // hard hats are still out and no truck tour is active.
        DisableAction();
        EnableAction();
    }

    public void EnableAction()
    {
        if (IsMet("distillery-met-vidizazov+!distillery-returned-hardhats") && DistilleryTruckTour.main.OrNull()?.tourActive != true) overlayAction.isEnabled = true;
    }

    public void DisableAction() => overlayAction.isEnabled = false;

    public void InvokeOverlayAction() => EventManager.TriggerEvent("raverav-degauss");
}
