namespace Clv;

/// <summary>Starts the first script, as soon as all listeners are registered.</summary>
public class GasStationIntroduction : VexelBehavior
{
    protected override void Start() => StartCoroutine(TimeUtils.DelayOneFrame(() => EventManager.TriggerEvent("gas-station-start")));
}
