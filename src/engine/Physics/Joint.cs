using System.Numerics;

namespace Engine;

/// <summary>Hangs this node's body from another body, or from a fixed point in the world. The connection is made where the node is when the joint is activated.</summary>
public class Joint : Component
{
    const float ShortestLength = 0.1f;

    public RigidBody connectedBody;
    /// <summary>The point from which the body hangs, in this node's frame.</summary>
    public Vector3 anchor;
    /// <summary>The largest angle by which the body can swing out, in degrees.</summary>
    public float swing = 60;
    /// <summary>Air resistance, per second: 0.6 leaves little more than half of the speed after one second.</summary>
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
        // The centre of mass is that of the collider, or, without one, a little below the anchor.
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
