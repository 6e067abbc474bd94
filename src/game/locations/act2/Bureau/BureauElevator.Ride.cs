/*
 * A ride is a chain of coroutines and callbacks: Dispatch calls the cab to the first passenger,
 * Call closes an open door and starts MoveCab, and the doors opening at the destination start
 * ServeFloor. That lets passengers out, then in, and either calls the next floor or closes the
 * doors and ends the dispatch. The passengers list is the queue and also holds those on board,
 * marked by isCollected. lastFloor is where the cab stands and targetFloor where it is going; they
 * differ during a ride.
 */
namespace Clv;

// The ride: moves the cab to a floor, lets passengers out and in, and chooses the next floor.
public partial class BureauElevator
{
    const float PauseDuration = 0.2f, PassengerInterval = 0.5f;
    /// <summary>Metres over which the cab accelerates and brakes.</summary>
    const float RampDistance = 2;
    /// <summary>Speed while accelerating or braking, in ramps per second.</summary>
    const float RampSpeed = 0.6667f;
    /// <summary>Speed between the ramps, in metres per second.</summary>
    const float CruiseSpeed = 2;

    /// <summary>
    /// Holds the coroutines of the ride so that StopTracked can break off the whole chain,
    /// whichever link is running.
    /// </summary>
    readonly List<Coroutine> trackedCoroutines = [];
    /// <summary>1 up, -1 down, 0 not decided yet. The first waiting passenger of a stop decides.</summary>
    int runDirection;

    Coroutine StartTracked(IEnumerator<Wait> enumerator)
    {
        // Finished ones are dropped at each start, so the list does not grow with every ride.
        trackedCoroutines.RemoveAll(r => r.IsDone);
        var coroutine = StartCoroutine(enumerator);
        trackedCoroutines.Add(coroutine);
        return coroutine;
    }

    void StopTracked()
    {
        // Goes through a copy, so a change to the list while stopping cannot upset the loop.
        foreach (var coroutine in trackedCoroutines.ToArray()) coroutine.Stop();
        trackedCoroutines.Clear();
    }

    /// <summary>Starts a ride to the first passenger in the queue, unless the elevator is already busy.</summary>
    public void Dispatch()
    {
        // The flag stays set from the first call until the queue is empty, so passengers who join
        // meanwhile are served by the running chain and start no second one.
        if (isDispatching || passengers.Count == 0) return;
        Call(passengers[0].startFloor);
        isDispatching = true;
    }

    public void Call(int floorNumber)
    {
        targetFloor = floorNumber;
        // Calling the floor where the cab already stands is allowed: MoveCab then skips the ride
        // and opens the doors again.
        if (!floors[lastFloor].isDoorOpen) StartTracked(MoveCab());
        else CloseDoor(() => StartTracked(MoveCab()));
    }

    /// <summary>
    /// What comes next is handed over as a callback, so the cab does not set off before the door
    /// reports that it is closed.
    /// </summary>
    void CloseDoor(Action onClosed)
    {
        elevatorCab.Send("OnDoors");
        StartTracked(floors[lastFloor].CloseDoor(() =>
        {
            EventManager.TriggerEvent("elevator-close");
            onClosed();
        }));
    }

    IEnumerator<Wait> MoveCab()
    {
        // Both ramps are taken off the way. From 0 to 10 metres the cab speeds up until 2, cruises
        // 6 metres to 8 and brakes until 10, in about 1.5 + 3 + 1.5 seconds. Floors must be at
        // least 4 metres apart for the ramps to meet.
        float start = floors[lastFloor].Elevation, end = floors[targetFloor].Elevation, cruiseDistance = MathF.Abs(end - start) - 2 * RampDistance;
        int direction = end < start ? -1 : 1;
        yield return Wait.Seconds(PauseDuration);
        if (lastFloor != targetFloor)
        {
            indicator.enabled = false;
            UpdateCallLights(floors[lastFloor]);
            yield return Wait.Seconds(PauseDuration);
            for (float t = 0; t < 1;)
            {
                yield return null;
                t += Clock.Delta * RampSpeed;
                SetElevation(Lerp.EaseOut(start, start + RampDistance * direction, t));
            }
            for (float t = 0; t < cruiseDistance;)
            {
                yield return null;
                t = Motion.MoveTowards(t, cruiseDistance, CruiseSpeed * Clock.Delta);
                SetElevation(start + (t + RampDistance) * direction);
            }
            for (float t = 0; t <= 1;)
            {
                yield return null;
                t += Clock.Delta * RampSpeed;
                SetElevation(Lerp.EaseIn(end - RampDistance * direction, end, t));
            }
            // Changed on arrival and not earlier, because the doors, the distances and the choice
            // of the next floor all go by it.
            lastFloor = targetFloor;
            yield return Wait.Seconds(PauseDuration);
        }
        elevatorLight.Position = elevatorLight.Position with { Y = direction > 0 ? elevation + 0.2f : elevation };
        indicator.enabled = true;
        yield return Wait.Seconds(PauseDuration);
        SetElevation(elevation);
        // Keeps the doors shut while the game is paused.
        yield return new WaitForUnpause();
        elevatorCab.Send("OnDoors");
        StartTracked(floors[targetFloor].OpenDoor(() =>
        {
            EventManager.TriggerEvent("elevator-open");
            StartTracked(ServeFloor());
        }));
    }

    /// <summary>
    /// Carries the passengers on board along with the cab by setting their height; those still
    /// waiting are left where they are.
    /// </summary>
    void SetElevation(float height)
    {
        elevation = height;
        foreach (var passenger in passengers)
            if (passenger.isCollected && passenger.character.Exists())
                passenger.character.agentTransform.Position = passenger.character.agentTransform.Position with { Y = elevation };
    }

    /// <summary>Handles a stop while the doors are open.</summary>
    IEnumerator<Wait> ServeFloor()
    {
        debugState = "depost-passengers";
        var leaving = GetPassengersByDistance(p => p.isCollected && p.endFloor == lastFloor);
        for (int i = 0; i < leaving.Count; i++)
        {
            if (i > 0) yield return Wait.Seconds(PassengerInterval);
            leaving[i].character.agent.enabled = true;
            // With more passengers than places, the rest share the last place: with 3 places, the
            // fourth and fifth also go to index 2.
            MovePassenger(leaving[i], depositTransforms[Math.Min(i, depositTransforms.Length - 1)], leaving[i].OnDeposited);
            passengerCount--;
        }
        debugState = "depost-passenger-loop";
        while (leaving.Exists(p => p.isCollected)) yield return null;
        debugState = "remove-queued-passengers";
        // They leave the queue once all of them are out, so none is taken for a rider when the
        // next floor is chosen.
        foreach (var passenger in leaving)
        {
            passenger.RestoreAgent();
            passengers.Remove(passenger);
        }

        // Has to be reset before boarding, since the first match there sets it anew.
        runDirection = 0;
        // Tracked as well, so that StopTracked also ends the boarding while this coroutine waits
        // for it.
        yield return StartTracked(BoardPassengers());

        debugState = "";
        if (passengers.Count == 0) CloseDoor(FinishDispatch);
        else Call(GetNextFloor(runDirection));
    }

    IEnumerator<Wait> BoardPassengers()
    {
        debugState = "collect-passengers";
        // MatchesDirection stands last on purpose: it may set the direction, and only passengers
        // who start at this floor should get that far. The queue is searched in order, so the
        // earliest of them decides.
        var boarding = GetPassengersByDistance(p => (!p.isCollected || p.isInteractive) && p.startFloor == lastFloor && MatchesDirection(p));
        bool isFirst = true;
        foreach (var passenger in boarding)
        {
            // The party boards when the player chooses to.
            if (passenger.isInteractive) continue;
            if (!isFirst) yield return Wait.Seconds(PassengerInterval);
            isFirst = false;
            // The passenger may have left the queue during the interval.
            if (IsQueued(passenger)) passenger.Collect();
        }
        if (boarding.Count > 0)
        {
            debugState = "collect-passengers-loop";
            // FindAll, unlike Exists, asks every passenger each frame, which the party's countdown
            // in KeepsDoorsOpen needs. While hold or a pause applies, that part is not evaluated
            // and the countdown stands still.
            do
            {
                yield return null;
                // The party may call the elevator while other passengers are still boarding.
                boarding.AddRange(passengers.FindAll(p => p.isInteractive && p.startFloor == lastFloor && !boarding.Contains(p)));
            }
            while (hold || GameStateManager.paused || boarding.FindAll(KeepsDoorsOpen).Count > 0);
            EventManager.TriggerEvent("elevator-lock");
        }
        // A party that let its time run out leaves the queue too, and is not asked for a floor
        // below.
        boarding.RemoveAll(p => RemoveIfNotBoarded(p) || !IsQueued(p));
        debugState = "interactive-select-notify";
        // The party is asked once boarding is over. The doors stay open until its isInteractive is
        // cleared.
        if (boarding.Exists(p => p.isInteractive)) EventManager.TriggerEvent("elevator-select");
        debugState = "interactive-select-wait";
        while (boarding.Exists(p => p.isInteractive)) yield return null;
    }

    List<BureauElevatorPassenger> GetPassengersByDistance(Predicate<BureauElevatorPassenger> predicate)
    {
        // Passengers whose character no longer exists are dropped for good, because the position
        // is read below.
        passengers.RemoveAll(p => !p.character.Exists());
        var matchingPassengers = passengers.FindAll(predicate);
        foreach (var passenger in matchingPassengers) passenger.priority = Vector3.Distance(passenger.character.node.Position, floors[lastFloor].Position);
        matchingPassengers.Sort();
        return matchingPassengers;
    }

    /// <summary>Whether the passenger travels in the direction of this stop. The first call at a stop sets that direction. Always true for the party, which chooses its floor inside.</summary>
    bool MatchesDirection(BureauElevatorPassenger passenger)
    {
        // A first caller from 1 to 3 sets 1; another from 1 to 0 then gives -1 and has to wait for
        // a later stop. If the party is first, it sets the direction as well.
        int direction = passenger.endFloor > passenger.startFloor ? 1 : -1;
        if (runDirection == 0) runDirection = direction;
        return direction == runDirection || passenger.isInteractive;
    }

    /// <summary>Passengers may leave the queue while the doors are open.</summary>
    bool IsQueued(BureauElevatorPassenger passenger) => passengers.Contains(passenger);

    bool KeepsDoorsOpen(BureauElevatorPassenger passenger)
    {
        if (passenger.isCollected || !IsQueued(passenger)) return false;
        if (!passenger.isInteractive) return true;
        // Each call uses up one frame of the party's time, so this may run only once a frame for
        // each passenger.
        passenger.interactiveTimeout = Motion.MoveTowards(passenger.interactiveTimeout, 0, Clock.Delta);
        return passenger.interactiveTimeout > 0;
    }

    bool RemoveIfNotBoarded(BureauElevatorPassenger passenger) => passenger.isInteractive && !passenger.isCollected && passengers.Remove(passenger);

    void FinishDispatch()
    {
        // Cleared before Dispatch, which would otherwise return at once and leave passengers who
        // joined during the closing waiting.
        isDispatching = false;
        indicator.enabled = false;
        Dispatch();
    }

    /// <summary>
    /// Looks for the nearest stop in the given direction. Going up from 1 with a rider for 3, it
    /// chooses 2 if someone waiting there has the same Direction, otherwise 3. The queue must not
    /// be empty, which the caller has checked.
    /// </summary>
    int GetNextFloor(int direction)
    {
        if (lastFloor == BureauElevatorFloor.Ground) direction = 1;
        else if (lastFloor == BureauElevatorFloor.Top) direction = 0;
        var stops = new bool[floors.Length];
        foreach (var passenger in passengers)
            if (passenger.isCollected) stops[passenger.endFloor] = true;
            else if (passenger.Direction == direction) stops[passenger.startFloor] = true;
        // The floor just served does not count as a stop of its own.
        stops[lastFloor] = false;
        int step = direction > 0 ? 1 : -1;
        for (int floor = lastFloor + step; floor >= 0 && floor < floors.Length; floor += step)
            if (stops[floor]) return floor;
        // Nothing lies ahead, so the first in the queue decides, even against the direction. This
        // can be the present floor, where the doors then close and open again.
        return passengers[0].isCollected ? passengers[0].endFloor : passengers[0].startFloor;
    }
}
