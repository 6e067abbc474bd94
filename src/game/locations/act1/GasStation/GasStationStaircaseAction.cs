namespace Clv;

/// <summary>Takes the door or the stairs by choice.</summary>
public class GasStationStaircaseAction : ActorAction
{
    public override void OnActionStart()
    {
        if (GasStationRavida.main.lampEnabled) GasStationRavida.main.LampOff();
    }

    public override void OnActionReady() => Run(Take());

    IEnumerator<Wait> Take()
    {
        EventManager.TriggerEvent("disable-input");
        yield return Run(GasStation.main.ChangeLevel(2));
        EventManager.TriggerEvent("enable-input");
        Release();
    }
}
