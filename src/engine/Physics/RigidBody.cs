using System.Numerics;

namespace Engine;

/// <summary>A rigid body. A kinematic one follows its node; any other is simulated.</summary>
public class RigidBody : Component
{
    public bool kinematic = true;
    public float mass = 1;
    public float drag;
    public float angularDrag = 0.05f;
    public bool gravity = true;
    /// <summary>In metres per second. For a kinematic body, this is the measured speed of its node.</summary>
    public Vector3 velocity;
    /// <summary>In radians per second, about the axes of the world.</summary>
    public Vector3 angularVelocity;

    internal bool hasJoint;
    Vector3? lastPosition;

    /// <summary>Applies an impulse to a body that is not kinematic, at its node's position or at another point in world space.</summary>
    public void AddImpulse(Vector3 impulse, Vector3? point = null)
    {
        if (!kinematic) ChangeVelocity(impulse / mass, point ?? node.Position);
    }

    /// <summary>Changes the velocity at a point in world space. Away from the node's position, this also turns the body.</summary>
    internal void ChangeVelocity(Vector3 change, Vector3 point)
    {
        velocity += change;
        var arm = point - node.Position;
        angularVelocity += Vector3.Cross(arm, change) / MathF.Max(arm.LengthSquared(), 0.1f);
    }

    internal void MeasureVelocity(float seconds)
    {
        var position = node.Position;
        velocity = lastPosition is { } last ? (position - last) / seconds : default;
        lastPosition = position;
    }

    protected internal override void OnActivated()
    {
        lastPosition = null;
        Physics.Add(this);
    }

    protected internal override void OnDeactivated() => Physics.Remove(this);
}
