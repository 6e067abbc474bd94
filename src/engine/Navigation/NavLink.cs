namespace Engine;

/// <summary>Connects two points of the navigation mesh.</summary>
public class NavLink : Component
{
    public Node start, end;
    public bool bothWays = true;
    public int area = 1;
    protected internal override void OnActivated() => Navigation.Add(this);
    protected internal override void OnDeactivated() => Navigation.Remove(this);
}
