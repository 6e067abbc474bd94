using System.Numerics;

namespace Engine;

/// <summary>Hangs this node's body on another one, or on the world, where it is when the joint begins to count.</summary>
public class Joint : Component
{
    const float ShortestLength = 0.1f;

    public RigidBody connectedBody;
    /// <summary>The hook, in this node's frame.</summary>
    public Vector3 anchor;
    /// <summary>How far it may swing, in degrees.</summary>
    public float swing = 60;
    /// <summary>The share of its speed that the air takes in a second.</summary>
    public float drag = 0.6f;

    RigidBody body;
    Vector3 hook, weight, hanging;
    Quaternion rest;

    Vector3 Hook => connectedBody.Exists() ? connectedBody.node.PointToWorld(hook) : hook;
    Quaternion Rest => connectedBody.Exists() ? connectedBody.node.Rotation * rest : rest;

    protected internal override void OnActivated()
    {
        body = Get<RigidBody>();
        if (body != null) body.hangs = true;
        var at = node.PointToWorld(anchor);
        hook = connectedBody.Exists() ? connectedBody.node.PointToLocal(at) : at;
        rest = connectedBody.Exists() ? Quaternion.Inverse(connectedBody.node.Rotation) * node.Rotation : node.Rotation;
        // The weight is where its shape is, or a little below the hook.
        weight = Get<Collider>() is { } shape ? node.PointToLocal(shape.Bounds.Center) - anchor : default;
        if (weight.Length() < ShortestLength) weight = new Vector3(0, -0.3f, 0);
        hanging = node.PointToWorld(anchor + weight);
        Physics.Add(this);
    }

    protected internal override void OnDeactivated()
    {
        if (body != null) body.hangs = false;
        Physics.Remove(this);
    }

    internal void Swing(float gravity, float seconds)
    {
        if (body is not { kinematic: false }) return;
        var at = Hook;
        float length = node.VectorToWorld(weight).Length();
        body.velocity.Y += gravity * seconds;
        body.velocity /= 1 + drag * seconds;
        var way = (hanging + body.velocity * seconds - at).Normalized();
        float angle = Rotations.Angle(-Axis.Up, way);
        if (angle > swing) way = Rotations.FromAxisAngle(Vector3.Cross(-Axis.Up, way), swing).Rotate(-Axis.Up);
        var now = at + way * length;
        body.velocity = (now - hanging) / seconds;
        hanging = now;
        var upright = Rest;
        node.Rotation = Rotations.FromToRotation(upright.Rotate(weight), way) * upright;
        node.Position += at - node.PointToWorld(anchor);
    }
}
