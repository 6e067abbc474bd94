namespace Clv;

/// <summary>Walks to a seat, sits down, and stands up again.</summary>
public class CharacterSitMovement : VexelBehavior
{
    public bool lockMarker;
    public CharacterManager manager;
    public ClipState sitDown, sitLoop, standUp;
    public Action callback;

    public void SitDown(Node t, Action fn = null) { }
    public void StandUp(Action fn = null) { }
    public void OnSeated() { }
    public void OnStanding() { }
}
