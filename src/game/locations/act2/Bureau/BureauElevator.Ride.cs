namespace Clv;

// The ride: moves the cab to a floor, lets passengers out and in, and chooses the next floor.
public partial class BureauElevator
{
    const float Breath = 0.2f, Distance = 0.5f;
    /// <summary>Metres over which the cab accelerates and brakes.</summary>
    const float Ramp = 2;
    const float RampSpeed = 0.6667f, CruiseSpeed = 2;

    readonly List<Coroutine> running = [];
    /// <summary>1 up, -1 down, 0 not decided yet. The first waiting passenger of a stop decides.</summary>
    int runDirection;

    Coroutine Walk(IEnumerator<Wait> work)
    {
        running.RemoveAll(r => r.IsDone);
        var routine = StartCoroutine(work);
        running.Add(routine);
        return routine;
    }

    void StopAll()
    {
        foreach (var routine in running.ToArray()) routine.Stop();
        running.Clear();
    }

    /// <summary>Starts a ride to the first passenger in the queue, unless the elevator is already busy.</summary>
    public void Dispatch()
    {
        if (isDispatching || passengers.Count == 0) return;
        Call(passengers[0].startFloor);
        isDispatching = true;
    }

    public void Call(int floorNumber)
    {
        targetFloor = floorNumber;
        if (!floors[lastFloor].isDoorOpen) Walk(MoveCab());
        else CloseDoor(() => Walk(MoveCab()));
    }

    void CloseDoor(Action closed)
    {
        elevatorCab.Send("OnDoors");
        Walk(floors[lastFloor].CloseDoor(() =>
        {
            EventManager.TriggerEvent("elevator-close");
            closed();
        }));
    }

    IEnumerator<Wait> MoveCab()
    {
        float start = floors[lastFloor].Elevation, end = floors[targetFloor].Elevation, cruise = MathF.Abs(end - start) - 2 * Ramp;
        int direction = end < start ? -1 : 1;
        yield return Wait.Seconds(Breath);
        if (lastFloor != targetFloor)
        {
            indicator.enabled = false;
            ShowWhoWaits(floors[lastFloor]);
            yield return Wait.Seconds(Breath);
            for (float t = 0; t < 1;)
            {
                yield return null;
                t += Clock.Delta * RampSpeed;
                Carry(Lerp.EaseOut(start, start + Ramp * direction, t));
            }
            for (float t = 0; t < cruise;)
            {
                yield return null;
                t = Motion.MoveTowards(t, cruise, CruiseSpeed * Clock.Delta);
                Carry(start + (t + Ramp) * direction);
            }
            for (float t = 0; t <= 1;)
            {
                yield return null;
                t += Clock.Delta * RampSpeed;
                Carry(Lerp.EaseIn(end - Ramp * direction, end, t));
            }
            lastFloor = targetFloor;
            yield return Wait.Seconds(Breath);
        }
        elevatorLight.Position = elevatorLight.Position with { Y = direction > 0 ? elevation + 0.2f : elevation };
        indicator.enabled = true;
        yield return Wait.Seconds(Breath);
        Carry(elevation);
        yield return new WaitForUnpause();
        elevatorCab.Send("OnDoors");
        Walk(floors[targetFloor].OpenDoor(() =>
        {
            EventManager.TriggerEvent("elevator-open");
            Walk(Serve());
        }));
    }

    void Carry(float height)
    {
        elevation = height;
        foreach (var passenger in passengers)
            if (passenger.isCollected && passenger.character.Exists())
                passenger.character.agentTransform.Position = passenger.character.agentTransform.Position with { Y = elevation };
    }

    /// <summary>Handles a stop while the doors are open.</summary>
    IEnumerator<Wait> Serve()
    {
        debugState = "depost-passengers";
        var leaving = NearestFirst(p => p.isCollected && p.endFloor == lastFloor);
        for (int i = 0; i < leaving.Count; i++)
        {
            if (i > 0) yield return Wait.Seconds(Distance);
            leaving[i].character.agent.enabled = true;
            Lead(leaving[i], depositTransforms[Math.Min(i, depositTransforms.Length - 1)], leaving[i].OnDeposited);
            passengerCount--;
        }
        debugState = "depost-passenger-loop";
        while (leaving.Exists(p => p.isCollected)) yield return null;
        debugState = "remove-queued-passengers";
        foreach (var passenger in leaving)
        {
            passenger.GiveBack();
            passengers.Remove(passenger);
        }

        runDirection = 0;
        yield return Walk(TakeIn());

        debugState = "";
        if (passengers.Count == 0) CloseDoor(Rest);
        else Call(NextFloor(runDirection));
    }

    IEnumerator<Wait> TakeIn()
    {
        debugState = "collect-passengers";
        var boarding = NearestFirst(p => (!p.isCollected || p.isInteractive) && p.startFloor == lastFloor && Suits(p));
        bool first = true;
        foreach (var passenger in boarding)
        {
            // The party boards when the player chooses to.
            if (passenger.isInteractive) continue;
            if (!first) yield return Wait.Seconds(Distance);
            first = false;
            if (Wants(passenger)) passenger.Collect();
        }
        if (boarding.Count > 0)
        {
            debugState = "collect-passengers-loop";
            do
            {
                yield return null;
                // The party may call the elevator while other passengers are still boarding.
                boarding.AddRange(passengers.FindAll(p => p.isInteractive && p.startFloor == lastFloor && !boarding.Contains(p)));
            }
            while (hold || GameStateManager.paused || boarding.FindAll(HoldsTheDoors).Count > 0);
            EventManager.TriggerEvent("elevator-lock");
        }
        boarding.RemoveAll(p => MissesTheRide(p) || !Wants(p));
        debugState = "interactive-select-notify";
        if (boarding.Exists(p => p.isInteractive)) EventManager.TriggerEvent("elevator-select");
        debugState = "interactive-select-wait";
        while (boarding.Exists(p => p.isInteractive)) yield return null;
    }

    List<BureauElevatorPassenger> NearestFirst(Predicate<BureauElevatorPassenger> which)
    {
        passengers.RemoveAll(p => !p.character.Exists());
        var list = passengers.FindAll(which);
        foreach (var passenger in list) passenger.priority = Vector3.Distance(passenger.character.node.Position, floors[lastFloor].Position);
        list.Sort();
        return list;
    }

    /// <summary>Whether the passenger goes the way that the first one has decided. The party always does: its floor is chosen inside.</summary>
    bool Suits(BureauElevatorPassenger passenger)
    {
        int wish = passenger.endFloor > passenger.startFloor ? 1 : -1;
        if (runDirection == 0) runDirection = wish;
        return wish == runDirection || passenger.isInteractive;
    }

    /// <summary>Passengers may leave the queue while the doors are open.</summary>
    bool Wants(BureauElevatorPassenger passenger) => passengers.Contains(passenger);

    bool HoldsTheDoors(BureauElevatorPassenger passenger)
    {
        if (passenger.isCollected || !Wants(passenger)) return false;
        if (!passenger.isInteractive) return true;
        passenger.interactiveTimeout = Motion.MoveTowards(passenger.interactiveTimeout, 0, Clock.Delta);
        return passenger.interactiveTimeout > 0;
    }

    bool MissesTheRide(BureauElevatorPassenger passenger) => passenger.isInteractive && !passenger.isCollected && passengers.Remove(passenger);

    void Rest()
    {
        isDispatching = false;
        indicator.enabled = false;
        Dispatch();
    }

    int NextFloor(int direction)
    {
        if (lastFloor == BureauElevatorFloor.Ground) direction = 1;
        else if (lastFloor == BureauElevatorFloor.Top) direction = 0;
        var stops = new bool[floors.Length];
        foreach (var passenger in passengers)
            if (passenger.isCollected) stops[passenger.endFloor] = true;
            else if (passenger.Direction == direction) stops[passenger.startFloor] = true;
        stops[lastFloor] = false;
        int step = direction > 0 ? 1 : -1;
        for (int floor = lastFloor + step; floor >= 0 && floor < floors.Length; floor += step)
            if (stops[floor]) return floor;
        return passengers[0].isCollected ? passengers[0].endFloor : passengers[0].startFloor;
    }
}
