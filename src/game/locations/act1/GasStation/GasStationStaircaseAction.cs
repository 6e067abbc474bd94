namespace Clv;

/// <summary>Changes the level when the player chooses the door or the stairs.</summary>
public class GasStationStaircaseAction : ActorAction
{
    public override void OnActionStart()
    {
        if (GasStationRavida.main.lampEnabled) GasStationRavida.main.LampOff();
    }

    public override void OnActionReady() => StartCoroutine(TakeStairs());

    IEnumerator<Wait> TakeStairs()
    {
        // The player character arrives after 3 seconds upstairs, or 2 downstairs. The rest is time to look around.
        float seconds = GasStation.IsInBasement ? 3 + 2 : 2 + 4;
        EventManager.TriggerEvent("disable-input");
        StartCoroutine(GasStation.main.ChangeLevel(2));
        yield return Wait.Seconds(seconds);
        EventManager.TriggerEvent("enable-input");
        Release();
    }
}
