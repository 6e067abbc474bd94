namespace Clv;

/// <summary>Faces away from its target, so that a camera behind this node looks past the target into the hall.</summary>
public class MuseumCameraPivot : VexelBehavior
{
    public Node target;

    protected override void Update() => Step();

    public void Step() => node.Forward = ((node.Position - target.Position) with { Y = 0 }).Normalized();
}
