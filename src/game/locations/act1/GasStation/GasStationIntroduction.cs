namespace Clv;

public class GasStationIntroduction : VexelBehavior
{
    protected override void Start() => Run(TimeUtils.DelayOneFrame(() => EventManager.TriggerEvent("gas-station-start")));
}
