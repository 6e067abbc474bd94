namespace Clv;

/// <summary>Tells the first script to begin, once everybody listens.</summary>
public class GasStationIntroduction : VexelBehavior
{
    protected override void Start() => StartCoroutine(TimeUtils.DelayOneFrame(() => EventManager.TriggerEvent("gas-station-start")));
}
