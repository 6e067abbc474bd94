namespace Clv;

// Crossings, at which the truck can turn round and go on along another road.
public partial class UnderworldSymbol
{
    /// <summary>Degrees that the truck drives back after turning round, to leave the crossing where it entered.</summary>
    const float TurnBackAngle = 30;

    public ActorAction turnLeftAction, turnRightAction;
    /// <summary>Nodes that the tab follows. Which of them depends on the truck's direction.</summary>
    public Node modalClockwise, modalCounterClockwise;

    /// <summary>Offers to turn round: to the left or right, whichever way the truck then drives on the screen.</summary>
    void PrepareTurn()
    {
        foreach (var action in (ActorAction[])[turnLeftAction, turnRightAction])
            if (action.Exists()) action.condition = "nil";
        actor.track = entryVelocity > 0 ? modalCounterClockwise : modalClockwise;
        bool isRightTurn = entryVelocity > 0 == 360 * UnderworldTunnel.ToRingFraction(time) < 180;
        if ((isRightTurn ? turnRightAction : turnLeftAction) is { } turnAction) turnAction.condition = "";
        actor.rest = isRightTurn ? ActorTabPlacement.Right : ActorTabPlacement.Left;
    }

    /// <summary>Called by name, when the player has chosen the action.</summary>
    void OnTurnAction()
    {
        SetOffered(false);
        var truck = UnderworldTruck.main;
        truck.targetTime = truck.time + (entryVelocity < 0 ? TurnBackAngle : -TurnBackAngle);
    }

    void ChangeRoad(UnderworldTruck truck)
    {
        truck.road = jumpRoad;
        if (Find(jumpRoad, name) is { } other) truck.SetRevolution(other.revolution);
        EventManager.TriggerEvent("truck-turn");
    }

    /// <summary>Makes the tunnel flash: its brightness rises from half to full.</summary>
    static IEnumerator<Wait> FlashTunnel()
    {
        for (float t = 0; t < 1; t = Motion.MoveTowards(t, 1, Clock.Delta))
        {
            Material.Global.Set("_UnderworldAlbedo", Lerp.EaseIn(0.5f, 1, t));
            yield return null;
        }
        Material.Global.Set("_UnderworldAlbedo", 1);
    }
}
