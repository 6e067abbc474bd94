using System.Numerics;

namespace Engine;

/// <summary>The argument of "OnCollisionEnter" and "OnCollisionExit".</summary>
public sealed class Collision
{
    public Collider Mine, Other;
    public Vector3 Point, Normal;
}
