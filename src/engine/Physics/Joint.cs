using System.Numerics;

namespace Engine;

/// <summary>Hangs this node's body from another body, or from a fixed point in the world. The connection is made where the node is when the joint is activated.</summary>
public class Joint : Component
{
    /// <summary>In the node's own units. If the centre of mass is closer to the anchor than this, a default distance is used.</summary>
    const float MinLength = 0.1f;

    public RigidBody connectedBody;
    /// <summary>The point from which the body hangs, in this node's frame.</summary>
    public Vector3 anchor;
    /// <summary>The largest angle by which the body can swing out, in degrees.</summary>
    public float maxAngle = 60;
    /// <summary>Air resistance, per second: 0.6 leaves little more than half of the speed after one second.</summary>
    public float drag = 0.6f;

    RigidBody body;
    Vector3 connectedAnchor, massOffset, massPosition;
    Quaternion restRotation;

    Vector3 WorldAnchor => connectedBody.Exists() ? connectedBody.node.PointToWorld(connectedAnchor) : connectedAnchor;
    Quaternion WorldRestRotation => connectedBody.Exists() ? connectedBody.node.Rotation * restRotation : restRotation;

    protected internal override void OnActivated()
    {
        body = Get<RigidBody>();
        if (body != null) body.hasJoint = true;
        var anchorPosition = node.PointToWorld(anchor);
        connectedAnchor = connectedBody.Exists() ? connectedBody.node.PointToLocal(anchorPosition) : anchorPosition;
        restRotation = connectedBody.Exists() ? Quaternion.Inverse(connectedBody.node.Rotation) * node.Rotation : node.Rotation;
        // The centre of the collider counts as centre of mass. Without a collider, or if that is too close to the anchor, a point a little below the anchor does.
        massOffset = Get<Collider>() is { } collider ? node.PointToLocal(collider.Bounds.Centre) - anchor : default;
        if (massOffset.Length() < MinLength) massOffset = new Vector3(0, -0.3f, 0);
        massPosition = node.PointToWorld(anchor + massOffset);
        Physics.Add(this);
    }

    protected internal override void OnDeactivated()
    {
        if (body != null) body.hasJoint = false;
        Physics.Remove(this);
    }

    internal void Swing(float gravity, float seconds)
    {
        if (body is not { kinematic: false }) return;
        var anchorPosition = WorldAnchor;
        float length = node.VectorToWorld(massOffset).Length();
        body.velocity.Y += gravity * seconds;
        body.velocity /= 1 + drag * seconds;
        var direction = (massPosition + body.velocity * seconds - anchorPosition).Normalized();
        float angle = Rotations.Angle(-Axis.Up, direction);
        if (angle > maxAngle) direction = Rotations.FromAxisAngle(Vector3.Cross(-Axis.Up, direction), maxAngle).Rotate(-Axis.Up);
        var newPosition = anchorPosition + direction * length;
        body.velocity = (newPosition - massPosition) / seconds;
        massPosition = newPosition;
        var worldRestRotation = WorldRestRotation;
        node.Rotation = Rotations.FromToRotation(worldRestRotation.Rotate(massOffset), direction) * worldRestRotation;
        node.Position += anchorPosition - node.PointToWorld(anchor);
    }
}
