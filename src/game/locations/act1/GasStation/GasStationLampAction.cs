using Clv.UI;

namespace Clv;

/// <summary>The button at the edge of the screen that raises and lowers the lamp.</summary>
public class GasStationLampAction : VexelBehavior, IOverlayActionHandler
{
    OverlayAction overlayAction;

    protected override void Create()
    {
        overlayAction = Get<OverlayAction>();
        overlayAction.isEnabled = false;
    }

    protected override void Start()
    {
        EventManager.AddEventListener("joseph-hands-light-to-ravida", () =>
            overlayAction.isEnabled |= !GameStateManager.CheckCondition("ravida-limp|reset-circuit-breaker", false));
        EventManager.AddEventListener("reset-circuit-breaker", () => overlayAction.isEnabled = false);
        overlayAction.isEnabled = GameStateManager.CheckCondition("lamp-given+!reset-circuit-breaker+!ravida-limp", false);
    }

    public void InvokeOverlayAction()
    {
        var ravida = GasStationRavida.main;
        if (ravida.lampEnabled) ravida.LampOff();
        else ravida.LampOn();
    }
}
