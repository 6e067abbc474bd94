namespace Clv;

/// <summary>The machine that knows the roads. It needs power, like the rest of us.</summary>
public class GasStationComputer : VexelBehavior
{
    public Node markerHint;
    Actor actor;

    protected override void Start()
    {
        actor = Get<Actor>();
        if (!GameStateManager.CheckCondition("reset-circuit-breaker", false)) Switch(false);
        EventManager.AddEventListener("reset-circuit-breaker", () => Switch(true));
    }

    void Switch(bool on)
    {
        actor.enabled = on;
        markerHint.Active = on;
    }

    public void OnActionLock() => GasStation.main.ComputerGlowOn();
    public void OnActionRelease() => GasStation.main.ComputerGlowOff();
}
