namespace Clv;

/// <summary>Raises the event "gas-station-start" one frame after the start, when all listeners are registered.</summary>
public class GasStationIntroduction : VexelBehavior
{
    protected override void Start() => StartCoroutine(TimeUtils.DelayOneFrame(() => EventManager.TriggerEvent("gas-station-start")));
}
