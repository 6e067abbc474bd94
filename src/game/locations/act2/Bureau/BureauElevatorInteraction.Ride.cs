namespace Clv;

// The ride, from the choice of a floor until the party has got out.
public partial class BureauElevatorInteraction
{
    /// <summary>Asks the player for a floor. If the conversation fails, the ride starts anyway: otherwise the elevator would wait for ever.</summary>
    IEnumerator<Wait> AskForFloor()
    {
        GameStateManager.SetGameVar("temp:lift-floor", floorNames[targetFloor]);
        bool hasImpatientPassenger = elevator.passengers.Exists(p => p.isCollected && p.character.Get<BureauWanderer>()?.clearsHisThroat == true);
        GameStateManager.SetGameVar("temp:lift-company", hasImpatientPassenger);
        yield return StartCoroutine(Conversations.Play(selectionDialog, ConfigureWindow)).Settled;
        if (Party.Any(p => p.isInteractive)) Commit();
    }

    /// <summary>Puts the Modern dialog window beside the passengers, or above them if there is no room.</summary>
    static void ConfigureWindow(DialogWindowConfig window)
    {
        window.classic.arrow = false;
        ConversationBeside.Configure(Marker.main.manager.node, 0.36f, UI.Modern.DialogWindowPlacement.Above)(window);
    }

    void Select(int floor)
    {
        bool inside = floor != BureauElevatorFloor.Ground;
        if (inside != isInside) EventManager.TriggerEvent(inside ? "go-inside" : "go-outside");
        isInside = inside;
        targetFloor = floor;
    }

    void Commit()
    {
        if (!Party.Any(p => p.isInteractive)) return;
        foreach (var passenger in Party)
        {
            passenger.isInteractive = false;
            passenger.endFloor = targetFloor;
        }
        rideCoroutine = StartCoroutine(Ride());
    }

    IEnumerator<Wait> Ride()
    {
        Refresh();
        while (passengersDeposited < passengers.Count)
        {
            yield return null;
            FollowCab();
        }
        foreach (var passenger in Party)
            if (passenger.character.Get<CharacterCompanion>() is { } companion) companion.enabled = true;
        EventManager.TriggerEvent("elevator-arrive");
        EventManager.TriggerEvent("elevator-arrive-" + targetFloor);
        yield return Wait.Seconds(1);
        rideCoroutine = null;
        Marker.main.Unlock(false);
        ResetState();
    }

    void FollowCab()
    {
        node.Position = node.Position with { Y = elevator.elevation };
        cameraTransform.Position = cameraTransform.Position with { Y = elevator.elevation };
    }

    void ResetState()
    {
        passengersQueued = elevatorWaiting = passengersBoarded = false;
        passengersDeposited = 0;
    }

    /// <summary>Moves members of the party who were left on another floor to the height of the destination floor, and sends them in front of the cab.</summary>
    void RecoverMissingPassengers()
    {
        if (rideCoroutine == null || elevator.targetFloor != targetFloor) return;
        foreach (var passenger in Party)
        {
            var character = passenger.character;
            if (elevator.ClosestFloor(character.node.Position.Y) == elevator.targetFloor) continue;
            DebugManager.Log(() => "BureauElevatorInteraction.Workaround " + character.node.name, DebugMask.Generic, DebugType.Info);
            elevator.passengers.Remove(passenger);
            character.agent.enabled = false;
            character.agentTransform.Position = character.agentTransform.Position with { Y = elevator.elevation };
            character.agent.enabled = true;
            passenger.RestoreAgent();
            character.MoveTo(workaroundDepositTransform, () => passengersDeposited++);
        }
    }

    void HardReset()
    {
        foreach (var coroutine in (Coroutine[])[collectCoroutine, cancelCoroutine, rideCoroutine]) coroutine?.Stop();
        rideCoroutine = null;
        rideActor.suppress = true;
        Select(BureauElevatorFloor.Ground);
        Refresh();
        if (passengersBoarded) Marker.main.Unlock(false);
        ResetState();
        FollowCab();
        passengers = [];
    }
}
