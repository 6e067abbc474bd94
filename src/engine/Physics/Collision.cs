using System.Numerics;

namespace Engine;

/// <summary>What "OnCollisionEnter" and "OnCollisionExit" are told.</summary>
public sealed class Collision
{
    public Collider Mine, Other;
    public Vector3 Point, Normal;
}
