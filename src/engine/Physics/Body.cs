using System.Numerics;

namespace Engine;

/// <summary>Makes the colliders of its node, and those below it, move: carried by their node, or simulated when not kinematic.</summary>
public class Body : Component
{
    public bool kinematic = true;
    public float mass = 1;
    public float drag;
    public float angularDrag = 0.05f;
    public bool gravity = true;
    public Vector3 velocity;
    /// <summary>Radians a second about each axis of the world.</summary>
    public Vector3 angularVelocity;

    public void Push(Vector3 impulse, Vector3? at = null) => Physics.Push(this, impulse, at);
    protected internal override void SwitchedOn() => Physics.Add(this);
    protected internal override void SwitchedOff() => Physics.Remove(this);
}
