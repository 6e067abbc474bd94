namespace Clv;

// In the cab, and out of it again.
public partial class BureauElevatorInteraction
{
    /// <summary>Where to? Nobody is held if nobody can ask.</summary>
    IEnumerator<Wait> Ask()
    {
        GameStateManager.SetGameVar("temp:lift-floor", names[targetFloor]);
        bool impatient = elevator.passengers.Exists(p => p.isCollected && p.character.Get<BureauWanderer>()?.clearsHisThroat == true);
        GameStateManager.SetGameVar("temp:lift-company", impatient);
        yield return StartCoroutine(Conversations.Play(selectionDialog, ShowCab)).Settled;
        if (Party.Any(p => p.isInteractive)) Commit();
    }

    /// <summary>The talk stands beside those who ride, or above them where there is no room.</summary>
    static void ShowCab(DialogWindowConfig window)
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
        riding = StartCoroutine(Ride());
    }

    IEnumerator<Wait> Ride()
    {
        Refresh();
        while (passengersDeposited < passengers.Count)
        {
            yield return null;
            Rise();
        }
        foreach (var passenger in Party)
            if (passenger.character.Get<CharacterCompanion>() is { } companion) companion.enabled = true;
        EventManager.TriggerEvent("elevator-arrive");
        EventManager.TriggerEvent("elevator-arrive-" + targetFloor);
        yield return Wait.Seconds(1);
        riding = null;
        Marker.main.Unlock(false);
        Rest();
    }

    void Rise()
    {
        node.Position = node.Position with { Y = elevator.elevation };
        cameraTransform.Position = cameraTransform.Position with { Y = elevator.elevation };
    }

    void Rest()
    {
        passengersQueued = elevatorWaiting = passengersBoarded = false;
        passengersDeposited = 0;
    }

    /// <summary>Who was to ride along, and is not where the party gets out.</summary>
    void FetchWhoWasLeftBehind()
    {
        if (riding == null || elevator.targetFloor != targetFloor) return;
        foreach (var passenger in Party)
        {
            var character = passenger.character;
            if (elevator.ClosestFloor(character.node.Position.Y) == elevator.targetFloor) continue;
            DebugManager.Log(() => "BureauElevatorInteraction.Workaround " + character.node.name, DebugMask.Generic, DebugType.Info);
            elevator.passengers.Remove(passenger);
            character.agent.enabled = false;
            character.agentTransform.Position = character.agentTransform.Position with { Y = elevator.elevation };
            character.agent.enabled = true;
            passenger.GiveBack();
            character.MoveTo(workaroundDepositTransform, () => passengersDeposited++);
        }
    }

    void HardReset()
    {
        foreach (var routine in (Coroutine[])[collecting, returning, riding]) routine?.Stop();
        riding = null;
        rideActor.suppress = true;
        Select(BureauElevatorFloor.Ground);
        Refresh();
        if (passengersBoarded) Marker.main.Unlock(false);
        Rest();
        Rise();
        passengers = [];
    }
}
