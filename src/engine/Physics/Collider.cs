using System.Numerics;

namespace Engine;

/// <summary>A volume that rays hit and that reports contacts. Volumes that only sense stand on layer 2.</summary>
public abstract class Collider : Component
{
    /// <summary>Lets bodies through and reports "trigger" contacts instead of collisions.</summary>
    public bool trigger;

    /// <summary>The box around it in the world.</summary>
    public abstract Bounds Bounds { get; }
    public abstract bool Contains(Vector3 point);
    public abstract Vector3 ClosestPoint(Vector3 point);
    /// <summary>A ray against this one collider.</summary>
    public bool Ray(Ray ray, out RayHit hit, float length = float.PositiveInfinity) => Physics.RayOne(this, ray, out hit, length);

    protected internal override void SwitchedOn() => Physics.Add(this);
    protected internal override void SwitchedOff() => Physics.Remove(this);
}
