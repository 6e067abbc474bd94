namespace Clv;

/// <summary>Takes the door or the stairs by choice.</summary>
public class GasStationStaircaseAction : ActorAction
{
    public override void OnActionStart()
    {
        if (GasStationRavida.main.lampEnabled) GasStationRavida.main.LampOff();
    }

    public override void OnActionReady() => StartCoroutine(Take());

    IEnumerator<Wait> Take()
    {
        // Two seconds and four down, three and two up: he arrives, and looks round.
        float seconds = GasStation.IsInBasement ? 3 + 2 : 2 + 4;
        EventManager.TriggerEvent("disable-input");
        StartCoroutine(GasStation.main.ChangeLevel(2));
        yield return Wait.Seconds(seconds);
        EventManager.TriggerEvent("enable-input");
        Release();
    }
}
