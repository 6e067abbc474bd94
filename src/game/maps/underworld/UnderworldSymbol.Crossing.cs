namespace Clv;

// At a crossing one can turn round, and is on another road.
public partial class UnderworldSymbol
{
    /// <summary>How far the truck turns back: far enough to leave the way that it came.</summary>
    const float WayBack = 30;

    public ActorAction turnLeftAction, turnRightAction;
    /// <summary>What the offer follows, by the direction in which the truck came.</summary>
    public Node modalClockwise, modalCounterClockwise;

    /// <summary>On the picture the truck turns to the side where the middle of the ring is.</summary>
    void PrepareTurn()
    {
        foreach (var action in (ActorAction[])[turnLeftAction, turnRightAction])
            if (action.Exists()) action.condition = "nil";
        actor.track = entryVelocity > 0 ? modalCounterClockwise : modalClockwise;
        bool right = entryVelocity > 0 == 360 * UnderworldTunnel.ToFraction(time) < 180;
        if ((right ? turnRightAction : turnLeftAction) is { } offered) offered.condition = "";
        actor.rest = right ? ActorTabPlacement.Right : ActorTabPlacement.Left;
    }

    /// <summary>Told by the action that was chosen.</summary>
    void OnTurnAction()
    {
        Offer(false);
        var truck = UnderworldTruck.main;
        truck.targetTime = truck.time + (entryVelocity < 0 ? WayBack : -WayBack);
    }

    void ChangeRoad(UnderworldTruck truck)
    {
        truck.road = jumpRoad;
        if (Find(jumpRoad, name) is { } other) truck.SetRevolution(other.revolution);
        EventManager.TriggerEvent("truck-turn");
    }

    /// <summary>The whole tunnel flashes: from half as bright back to full.</summary>
    static IEnumerator<Wait> Dip()
    {
        for (float t = 0; t < 1; t = Motion.MoveTowards(t, 1, Clock.Delta))
        {
            Material.Global.Set("_UnderworldAlbedo", Lerp.EaseIn(0.5f, 1, t));
            yield return null;
        }
        Material.Global.Set("_UnderworldAlbedo", 1);
    }
}
