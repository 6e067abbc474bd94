namespace Clv;

/// <summary>Takes the stairs by choice: down with the first place set, up with only the second.</summary>
public class GasStationStaircaseAction : ActorAction
{
    public Node waypointBasement, waypointEntrance;

    public override void OnActionStart()
    {
        if (GasStationRavida.main is { lampEnabled: true } ravida) ravida.LampOff();
    }

    public override void OnActionReady()
    {
        if (waypointBasement != null) Run(WarpDown());
        else if (waypointEntrance != null) Run(WarpUp());
        GasStation.main.EntranceGlowOff();
    }

    public void TestWarpToBasement() => Run(WarpDown());

    IEnumerator<Wait> WarpDown()
    {
        EventManager.TriggerEvent("disable-input");
        EventManager.TriggerEvent("companions-wait-with-joseph");
        EventManager.TriggerEvent("enter-gas-station-basement");
        GasStation.main.ToBasement();
        yield return Wait.Seconds(2);
        Arrive(waypointBasement);
        yield return Wait.Seconds(4);
        EventManager.TriggerEvent("enable-input");
        Release();
    }

    IEnumerator<Wait> WarpUp()
    {
        EventManager.TriggerEvent("disable-input");
        EventManager.TriggerEvent("exit-gas-station-basement");
        GasStation.main.ToSurface();
        yield return Wait.Seconds(3);
        Arrive(waypointEntrance);
        yield return Wait.Seconds(2);
        EventManager.TriggerEvent("companions-follow-ravida");
        EventManager.TriggerEvent("enable-input");
        Release();
        Actor.suppressAll = false;
    }

    /// <summary>The place to which he was led is on the other level now.</summary>
    void Arrive(Node place)
    {
        manager.Alive()?.ClearMove(false);
        Marker.main.Warp(place);
    }
}
