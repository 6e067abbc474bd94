namespace Clv;

/// <summary>The shape of a large sound source, for measuring its distance.</summary>
public class SoundSourceShape : VexelBehavior
{
    public virtual float GetDistance(Vector3 p) => 0;
}

public class SoundSourceSphere : SoundSourceShape
{
    public float radius;
    public override float GetDistance(Vector3 p) => MathF.Max(Vector3.Distance(p, node.Position) - radius, 0);
}

/// <summary>An infinite wall, perpendicular to the node's forward axis.</summary>
public class SoundSourcePlane : SoundSourceShape
{
    public override float GetDistance(Vector3 p) => MathF.Abs(Vector3.Dot(p - node.Position, node.Forward));
}
