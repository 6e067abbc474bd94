namespace Clv;

/// <summary>A glow on the ground that follows a foot, at a constant height.</summary>
public class RavidaSkeleton : VexelBehavior
{
    public Node foot, footGlow;

    Vector3 offset;

    Vector3 FootPosition => node.PointToLocal(foot.Position) with { Y = 0 };

    protected override void Start() => offset = footGlow.LocalPosition - FootPosition;
    protected override void LateUpdate() => footGlow.LocalPosition = FootPosition + offset;
}
