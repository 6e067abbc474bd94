using System.Numerics;

namespace Engine;

/// <summary>Simulates the few bodies that are not kinematic: they fall, float, swing, and bounce off solid colliders.</summary>
static class Simulation
{
    /// <summary>In metres per second squared.</summary>
    const float Gravity = -9.81f;
    /// <summary>Fraction of the closing speed with which a fast body bounces off.</summary>
    const float Restitution = 0.3f;
    /// <summary>Fraction of its sideways speed that a body loses at each step in which it presses against something.</summary>
    const float Friction = 0.1f;
    /// <summary>In metres. Overlap that remains between two colliders, so that a contact at rest lasts.</summary>
    const float AllowedOverlap = 0.005f;

    public static void Step(List<Collider> colliders, Dictionary<Node, RigidBody> bodies, List<Joint> joints, float seconds)
    {
        bool hasSimulatedBodies = false;
        foreach (var body in bodies.Values)
        {
            if (body.kinematic) body.MeasureVelocity(seconds);
            else
            {
                hasSimulatedBodies = true;
                Move(body, seconds);
            }
        }
        foreach (var joint in joints) joint.Swing(Gravity, seconds);
        if (hasSimulatedBodies) ResolveOverlaps(colliders);
    }

    static void Move(RigidBody body, float seconds)
    {
        if (body.hasJoint) return;
        if (body.gravity) body.velocity.Y += Gravity * seconds;
        body.velocity /= 1 + body.drag * seconds;
        body.angularVelocity /= 1 + body.angularDrag * seconds;
        if (body.velocity != default) body.node.Position += body.velocity * seconds;
        float turn = body.angularVelocity.Length() * seconds * Rotations.ToDegrees;
        if (turn > 0.001f) body.node.RotateInWorld(body.angularVelocity, turn);
    }

    static void ResolveOverlaps(List<Collider> colliders)
    {
        for (int i = 0; i < colliders.Count; i++)
        {
            var collider = colliders[i];
            if (collider.trigger || Physics.GetBody(collider) is not { kinematic: false, hasJoint: false } body) continue;
            for (int j = 0; j < colliders.Count; j++)
            {
                var other = colliders[j];
                if (other.trigger || i == j) continue;
                var otherBody = Physics.GetBody(other);
                if (otherBody == body || otherBody is { kinematic: false } && j < i || !collider.Bounds.Intersects(other.Bounds)) continue;
                for (int a = 0; a < collider.PieceCount; a++)
                    for (int b = 0; b < other.PieceCount; b++)
                        if (ConvexShape.FindOverlap(collider.GetPiece(a), other.GetPiece(b), out var point, out var normal, out float depth)) Resolve(body, otherBody, point, normal, depth);
            }
        }
    }

    /// <summary>Moves two overlapping bodies apart and makes them bounce. The normal leads out of <paramref name="other"/>.</summary>
    static void Resolve(RigidBody body, RigidBody other, Vector3 point, Vector3 normal, float depth)
    {
        bool otherMoves = other is { kinematic: false };
        float fraction = otherMoves ? other.mass / (body.mass + other.mass) : 1;
        var correction = normal * MathF.Max(depth - AllowedOverlap, 0);
        body.node.Position += correction * fraction;
        if (otherMoves) other.node.Position -= correction * (1 - fraction);
        var closingVelocity = body.velocity - (other?.velocity ?? default);
        float normalSpeed = Vector3.Dot(closingVelocity, normal);
        if (normalSpeed >= 0) return;
        var velocityChange = -normal * normalSpeed * (1 + (normalSpeed < -0.5f ? Restitution : 0)) - (closingVelocity - normal * normalSpeed) * Friction;
        body.ChangeVelocity(velocityChange * fraction, point);
        if (otherMoves) other.ChangeVelocity(-velocityChange * (1 - fraction), point);
    }
}
