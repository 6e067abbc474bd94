namespace Clv;

/// <summary>Turns its back to its target, so that a view behind it looks across the target into the hall.</summary>
public class MuseumCameraPivot : VexelBehavior
{
    public Node target;

    protected override void Update() => Step();

    public void Step() => node.Forward = ((node.Position - target.Position) with { Y = 0 }).Normalized();
}
