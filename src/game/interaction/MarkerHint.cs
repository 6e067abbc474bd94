namespace Clv;

/// <summary>An object that, when clicked or tapped, sends the player character to a suitable position near it.</summary>
public class MarkerHint : VexelBehavior
{
    /// <summary>The position and direction for the player character. If not set, this node is used.</summary>
    public Node hint;
    public float minDistance;
    /// <summary>A player character between <see cref="minDistance"/> and this distance stays in place.</summary>
    public float maxDistance;
    public bool silent;
    public bool turnFollower;
    public Platform platform;

    bool markForTurn, appliedTurn;

    Node TargetNode => hint.OrNull() ?? node;

    public void OnTap() => OnPointerReleaseAsButton();

    public void OnPointerReleaseAsButton()
    {
        if (!Marker.main.Exists() || !Marker.main.follower.Exists() || appliedTurn) return;
        var targetPosition = platform.OrNull()?.PointToNavigationSpace(TargetNode.Position) ?? TargetNode.Position;
        var offset = Marker.main.followerPosition - targetPosition;
        float distance = offset.Length();
        if (distance < minDistance || distance > maxDistance) Marker.main.Drop(targetPosition + offset.Normalized() * minDistance, silent);
        if (!turnFollower) return;
        markForTurn = true;
        EventManager.RemoveEventListener("marker-lifted", OnMarkerLifted);
        EventManager.AddEventListener("marker-lifted", OnMarkerLifted, true);
    }

    protected override void Update()
    {
        // The turn has ended or was interrupted.
        if (appliedTurn && Marker.main.OrNull()?.manager.OrNull() is not { isMoving: true }) appliedTurn = false;
        if (!markForTurn || !Marker.main.Exists() || !Marker.main.manager.Exists() || Marker.main.remainingDistance >= 0.01f) return;
        markForTurn = false;
        appliedTurn = true;
        Marker.main.manager.TurnTo(TargetNode.Position + TargetNode.Forward, OnCompletedTurn);
    }

    public void OnMarkerLifted()
    {
        markForTurn = false;
        EndTurn();
    }

    public void OnCompletedTurn() => EndTurn();

    void EndTurn()
    {
        if (appliedTurn && Marker.main.OrNull()?.manager.OrNull() is { } manager) manager.ClearMove();
        appliedTurn = false;
    }
}
