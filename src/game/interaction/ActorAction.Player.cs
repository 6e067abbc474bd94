/*
 * Lock calls TakeControlOfPlayer, which either gets the player character moving or turning, or
 * sets playerReady at once. Otherwise playerReady comes later, from a callback of the
 * CharacterManager or, without one, from Update once the walk is over. If that takes too long,
 * Panic uses SnapPlayerIntoPlace instead of waiting. Every ending goes through StopListening and
 * ReleasePlayer, which undo what was taken here.
 */
namespace Clv;

// Moves the player character into place for an action, and releases it afterwards.
public partial class ActorAction
{
    /// <summary>Maximum distance from <see cref="playerPosition"/> to the navigation mesh, in metres.</summary>
    const float SampleDistance = 10;
    /// <summary>Whether this action has locked the marker and saved the character's state. Both must be released exactly once.</summary>
    bool hasLockedMarker, hasPushedState;
    /// <summary>
    /// True while an agent without a manager is walking. Update then polls the marker's remaining
    /// distance and sets playerReady below 0.01.
    /// </summary>
    bool simpleMove;

    void TakeControlOfPlayer()
    {
        if (allowMarker) EventManager.AddEventListener("marker-lifted", _OnMarkerLifted, true);
        else LockMarker();
        manager = Marker.main.manager.OrNull();
        if (manager == null)
        {
            if (movePlayer && playerPosition.Exists()) SimpleMove();
            else playerReady = true;
            return;
        }
        manager.PushState();
        hasPushedState = true;
        LookAtPointOfInterest();
        // With moveInFront but no playerPosition, the character only turns.
        if (!movePlayer) playerReady = true;
        else if (moveInFront && playerPosition.Exists()) manager.MoveToNearest([.. PlayerPositions], OnPlayerMoved);
        else manager.TurnTo(pointOfInterest.OrNull()?.Position ?? actor.GetPosition(), OnPlayerTurned);
    }

    /// <summary>
    /// Normally runs twice per ending, from FinishRelease and again from Deactivate through the
    /// actor. The flags turn the second call into a no-op.
    /// </summary>
    void ReleasePlayer()
    {
        UnlockMarker();
        if (hasPushedState && manager.Exists()) manager.PopState();
        hasPushedState = false;
    }

    /// <summary>Prevents the player from moving the player character.</summary>
    protected void LockMarker()
    {
        // The marker counts its locks, so a second lock from the same action would keep it locked
        // after the single unlock.
        if (hasLockedMarker || !Marker.main.Exists()) return;
        Marker.main.Lock();
        hasLockedMarker = true;
    }

    protected void UnlockMarker()
    {
        if (hasLockedMarker && Marker.main.Exists()) Marker.main.Unlock();
        hasLockedMarker = false;
    }

    IEnumerable<Node> PlayerPositions => playerPosition.GetSelfAndDescendants(false);

    void LookAtPointOfInterest()
    {
        var interest = pointOfInterest.OrNull() ?? actor?.FindPointOfInterest();
        if (interest != null) manager.LookAt(interest);
    }

    /// <summary>
    /// Overrides must set playerReady or call the base method, or the action waits for the panic
    /// timeout, and with a timeout of 0 without limit.
    /// </summary>
    public virtual void OnPlayerMoved() => playerReady = true;
    public virtual void OnPlayerTurned() => playerReady = true;

    /// <summary>Moves a player character that has no <see cref="CharacterManager"/>.</summary>
    public virtual void SimpleMove()
    {
        var agent = Marker.main.follower;
        simpleMove = TryFindPlayerPosition(agent, out var position);
        if (simpleMove) agent.SetDestination(position);
        else playerReady = true;
    }

    bool TryFindPlayerPosition(NavAgent agent, out Vector3 position)
    {
        // Locking the marker adds its masked areas to areaMask, so a locked marker lets the search
        // find ground that is otherwise closed to the player character.
        bool isFound = Navigation.FindNearest(playerPosition.Position, out var hit, SampleDistance, agent.areaMask);
        position = hit.Point;
        return isFound;
    }

    void SnapPlayerIntoPlace()
    {
        manager = Marker.main.manager.OrNull();
        if (manager != null)
        {
            manager.Clear();
            LookAtPointOfInterest();
            if (movePlayer && moveInFront && playerPosition.Exists()) manager.SnapTo(TransformUtils.GetNearest(manager.node, [.. PlayerPositions]), true);
        }
        else if (movePlayer && playerPosition.Exists() && Marker.main.follower.OrNull() is { } agent && TryFindPlayerPosition(agent, out var position))
        {
            agent.enabled = false;
            agent.node.Position = position;
            agent.enabled = true;
        }
    }

    void StopListening()
    {
        if (allowMarker && EventManager.main.Exists()) EventManager.RemoveEventListener("marker-lifted", _OnMarkerLifted);
    }

    public virtual void _OnMarkerLifted()
    {
        // Must come before the release, which sets manager to null.
        manager.OrNull()?.ClearMove(false);
        ReleaseImmediate();
    }
}
