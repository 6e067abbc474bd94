namespace Clv;

// Moves the player into place for an action, and releases the player afterwards.
public partial class ActorAction
{
    /// <summary>Maximum distance from the player's position to the navigation mesh, in metres.</summary>
    const float SampleDistance = 10;
    /// <summary>Whether this action has locked the marker and saved the character's state. Both must be released exactly once.</summary>
    bool holdsMarker, holdsState;
    bool simpleMove;

    void TakePlayer()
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
        holdsState = true;
        LookAtInterest();
        if (!movePlayer) playerReady = true;
        else if (moveInFront && playerPosition.Exists()) manager.MoveToNearest([.. Places], OnPlayerMoved);
        else manager.TurnTo(pointOfInterest.OrNull()?.Position ?? actor.GetPosition(), OnPlayerTurned);
    }

    void ReleasePlayer()
    {
        UnlockMarker();
        if (holdsState && manager.Exists()) manager.PopState();
        holdsState = false;
    }

    /// <summary>Prevents the player from walking away until the action ends.</summary>
    protected void LockMarker()
    {
        if (holdsMarker || !Marker.main.Exists()) return;
        Marker.main.Lock();
        holdsMarker = true;
    }

    protected void UnlockMarker()
    {
        if (holdsMarker && Marker.main.Exists()) Marker.main.Unlock();
        holdsMarker = false;
    }

    IEnumerable<Node> Places => playerPosition.SelfAndDescendants(false);

    void LookAtInterest()
    {
        var interest = pointOfInterest.OrNull() ?? actor?.FindPointOfInterest();
        if (interest != null) manager.LookAt(interest);
    }

    public virtual void OnPlayerMoved() => playerReady = true;
    public virtual void OnPlayerTurned() => playerReady = true;

    /// <summary>For players without a <see cref="CharacterManager"/>.</summary>
    public virtual void SimpleMove()
    {
        var agent = Marker.main.follower;
        simpleMove = FindPlace(agent, out var place);
        if (simpleMove) agent.SetDestination(place);
        else playerReady = true;
    }

    bool FindPlace(NavAgent agent, out Vector3 place)
    {
        bool found = Navigation.FindNearest(playerPosition.Position, out var hit, SampleDistance, agent.areaMask);
        place = hit.Point;
        return found;
    }

    void PlacePlayer()
    {
        manager = Marker.main.manager.OrNull();
        if (manager != null)
        {
            manager.Clear();
            LookAtInterest();
            if (movePlayer && moveInFront && playerPosition.Exists()) manager.SnapTo(TransformUtils.GetNearest(manager.node, [.. Places]), true);
        }
        else if (movePlayer && playerPosition.Exists() && Marker.main.follower.OrNull() is { } agent && FindPlace(agent, out var place))
        {
            agent.enabled = false;
            agent.node.Position = place;
            agent.enabled = true;
        }
    }

    void StopListening()
    {
        if (allowMarker && EventManager.main.Exists()) EventManager.RemoveEventListener("marker-lifted", _OnMarkerLifted);
    }

    /// <summary>Called when the player walks away.</summary>
    public virtual void _OnMarkerLifted()
    {
        manager.OrNull()?.ClearMove(false);
        ReleaseImmediate();
    }
}
