using System.Numerics;

namespace Engine;

/// <summary>A rigid body. The colliders of its node, and those below it, move with it: carried by their node, or simulated when not kinematic.</summary>
public class RigidBody : Component
{
    public bool kinematic = true;
    public float mass = 1;
    public float drag;
    public float angularDrag = 0.05f;
    public bool gravity = true;
    /// <summary>Metres a second; of a carried body, how fast its node moves.</summary>
    public Vector3 velocity;
    /// <summary>Radians a second about each axis of the world.</summary>
    public Vector3 angularVelocity;

    /// <summary>A joint holds it.</summary>
    internal bool hangs;
    Vector3? before;

    /// <summary>An impulse, at its middle or at a point of the world.</summary>
    public void AddImpulse(Vector3 impulse, Vector3? at = null)
    {
        if (!kinematic) Change(impulse / mass, at ?? node.Position);
    }

    /// <summary>Off its middle a push also turns it.</summary>
    internal void Change(Vector3 speed, Vector3 at)
    {
        velocity += speed;
        var arm = at - node.Position;
        angularVelocity += Vector3.Cross(arm, speed) / MathF.Max(arm.LengthSquared(), 0.1f);
    }

    internal void Carried(float seconds)
    {
        var now = node.Position;
        velocity = before is { } last ? (now - last) / seconds : default;
        before = now;
    }

    protected internal override void OnActivated()
    {
        before = null;
        Physics.Add(this);
    }

    protected internal override void OnDeactivated() => Physics.Remove(this);
}
