using System.Numerics;

namespace Engine;

/// <summary>Simulates the few bodies that are not kinematic: they fall, float, swing, and bounce off solid colliders.</summary>
static class Simulation
{
    /// <summary>In metres per second squared.</summary>
    const float Gravity = -9.81f;
    /// <summary>Fraction of its speed that a body keeps when it bounces.</summary>
    const float Bounce = 0.3f;
    /// <summary>Fraction of its sideways speed that a body loses when it hits something.</summary>
    const float Friction = 0.1f;
    /// <summary>In metres. Overlap that remains between two colliders, so that a contact at rest lasts.</summary>
    const float Hold = 0.005f;

    public static void Step(List<Collider> colliders, Dictionary<Node, RigidBody> bodies, List<Joint> joints, float seconds)
    {
        bool anybodyFree = false;
        foreach (var body in bodies.Values)
        {
            if (body.kinematic) body.Carried(seconds);
            else
            {
                anybodyFree = true;
                Move(body, seconds);
            }
        }
        foreach (var joint in joints) joint.Swing(Gravity, seconds);
        if (anybodyFree) Separate(colliders);
    }

    static void Move(RigidBody body, float seconds)
    {
        if (body.hangs) return;
        if (body.gravity) body.velocity.Y += Gravity * seconds;
        body.velocity /= 1 + body.drag * seconds;
        body.angularVelocity /= 1 + body.angularDrag * seconds;
        if (body.velocity != default) body.node.Position += body.velocity * seconds;
        float turn = body.angularVelocity.Length() * seconds * Rotations.ToDegrees;
        if (turn > 0.001f) body.node.RotateInWorld(body.angularVelocity, turn);
    }

    static void Separate(List<Collider> colliders)
    {
        for (int i = 0; i < colliders.Count; i++)
        {
            var one = colliders[i];
            if (one.trigger || Physics.BodyOf(one) is not { kinematic: false, hangs: false } body) continue;
            for (int j = 0; j < colliders.Count; j++)
            {
                var other = colliders[j];
                if (other.trigger || i == j) continue;
                var against = Physics.BodyOf(other);
                if (against == body || against is { kinematic: false } && j < i || !one.Bounds.Intersects(other.Bounds)) continue;
                for (int a = 0; a < one.Pieces; a++)
                    for (int b = 0; b < other.Pieces; b++)
                        if (Hull.Collide(one.Piece(a), other.Piece(b), out var point, out var normal, out float depth)) Resolve(body, against, point, normal, depth);
            }
        }
    }

    /// <summary>Moves two overlapping bodies apart and makes them bounce. The normal leads out of <paramref name="other"/>.</summary>
    static void Resolve(RigidBody body, RigidBody other, Vector3 point, Vector3 normal, float depth)
    {
        bool gives = other is { kinematic: false };
        float share = gives ? other.mass / (body.mass + other.mass) : 1;
        var out_ = normal * MathF.Max(depth - Hold, 0);
        body.node.Position += out_ * share;
        if (gives) other.node.Position -= out_ * (1 - share);
        var closing = body.velocity - (other?.velocity ?? default);
        float speed = Vector3.Dot(closing, normal);
        if (speed >= 0) return;
        var change = -normal * speed * (1 + (speed < -0.5f ? Bounce : 0)) - (closing - normal * speed) * Friction;
        body.Change(change * share, point);
        if (gives) other.Change(-change * (1 - share), point);
    }
}
