namespace Clv;

/// <summary>A thing that, when clicked, brings the player to a good spot near it.</summary>
public class MarkerHint : VexelBehavior
{
    /// <summary>The spot and the facing; this node when none is named.</summary>
    public Node hint;
    public float minDistance;
    /// <summary>Who stands between the two distances stays where he is.</summary>
    public float maxDistance;
    public bool silent;
    public bool turnFollower;
    public Platform platform;
    public bool markForTurn;
    public bool appliedTurn;

    public void OnTap() => OnPointerReleaseAsButton();
    public void OnPointerReleaseAsButton() { }
    public void OnMarkerLifted() { }
    public void OnCompletedTurn() { }
}
