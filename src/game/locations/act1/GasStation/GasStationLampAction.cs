namespace Clv;

/// <summary>The button at the edge of the screen that raises and lowers the lamp. It is hidden when the lamp is no longer needed.</summary>
public class GasStationLampAction : StoryBehavior, IOverlayActionHandler
{
    OverlayAction overlayAction;

    protected override void Create()
    {
        overlayAction = Get<OverlayAction>();
        overlayAction.isEnabled = false;
    }

    protected override void Start()
    {
        base.Start();
        EventManager.AddEventListener("joseph-hands-light-to-ravida", ApplyStoryState);
    }

    protected override void ApplyStoryState() =>
        overlayAction.isEnabled = (GasStation.main.joseph.lightGiven || IsMetOrEmpty("lamp-given")) && IsMetOrEmpty("!reset-circuit-breaker+!ravida-limp");

    public void InvokeOverlayAction()
    {
        var ravida = GasStationRavida.main;
        if (ravida.lampEnabled) ravida.LampOff();
        else ravida.LampOn();
    }
}
