namespace Clv;

/// <summary>Where a large thing sounds from.</summary>
public class SoundSourceShape : VexelBehavior
{
    public virtual float GetDistance(Vector3 p) => 0;
}

public class SoundSourceSphere : SoundSourceShape
{
    public float radius;
    public override float GetDistance(Vector3 p) => MathF.Max(Vector3.Distance(p, node.Position) - radius, 0);
}

/// <summary>A wall without end, across the node's forward direction.</summary>
public class SoundSourcePlane : SoundSourceShape
{
    public override float GetDistance(Vector3 p) => MathF.Abs(Vector3.Dot(p - node.Position, node.Forward));
}
