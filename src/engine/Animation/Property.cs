using System.Numerics;

namespace Engine;

readonly record struct PropertyCurve(Property Property, Curve Curve);

/// <summary>A value that several clips can change at once. Each layer takes its weight, and the remainder keeps the authored value.</summary>
abstract class Property(Node node)
{
    protected Vector4 authored;
    protected Vector4 sum, extra;
    float left = 1, claimed;
    bool named, moved, held;

    public Node Node { get; } = node;
    public Vector4 Authored => authored;

    protected abstract void Write(Vector4 value);
    protected virtual Vector4 Value(Vector4 written) => written;
    protected virtual void Blend(Vector4 value, float share) => sum += value * share;
    protected virtual void Stack(Vector4 value, float share) => extra += (value - authored) * share;

    /// <summary>Adds a clip's weight to the current layer. The weights are scaled down if their sum exceeds 1.</summary>
    public void Claim(float weight)
    {
        named = true;
        claimed += weight;
    }

    public void Mix(Vector4 value, float weight)
    {
        Blend(Value(value), weight / MathF.Max(claimed, 1) * left);
        moved = true;
    }

    public void CloseLayer()
    {
        left *= 1 - MathF.Min(claimed, 1);
        claimed = 0;
    }

    public void Add(Vector4 value, float weight)
    {
        Stack(Value(value), weight);
        named = moved = true;
    }

    public void Apply()
    {
        if (moved)
        {
            if (left > 0) Blend(Value(authored), left);
            Write(sum);
            sum = extra = default;
        }
        // A clip that has faded out completely restores the authored value.
        else if (named && held)
        {
            Blend(Value(authored), 1);
            Write(sum);
            sum = default;
        }
        held = moved;
        left = 1;
        named = moved = false;
    }
}

sealed class PositionProperty : Property
{
    readonly bool fromAuthored;

    /// <summary>"at" sets the position, "move" an offset from the authored position.</summary>
    public PositionProperty(Node node, bool fromAuthored) : base(node)
    {
        this.fromAuthored = fromAuthored;
        origin = node.LocalPosition;
        if (!fromAuthored) authored = new Vector4(origin, 0);
    }

    readonly Vector3 origin;
    protected override void Write(Vector4 value)
    {
        var place = new Vector3(value.X + extra.X, value.Y + extra.Y, value.Z + extra.Z);
        Node.LocalPosition = fromAuthored ? origin + place : place;
    }
}

sealed class ScaleProperty : Property
{
    public ScaleProperty(Node node) : base(node) => authored = new Vector4(node.LocalScale, 0);
    protected override void Write(Vector4 value) => Node.LocalScale = new Vector3(value.X + extra.X, value.Y + extra.Y, value.Z + extra.Z);
}

/// <summary>Channels are Euler angles in degrees, but values are blended as quaternions.</summary>
sealed class RotationProperty : Property
{
    readonly Quaternion rest;
    Quaternion added = Quaternion.Identity;

    public RotationProperty(Node node) : base(node)
    {
        rest = node.LocalRotation;
        authored = new Vector4(node.LocalEuler, 0);
    }

    protected override Vector4 Value(Vector4 angles)
    {
        var turn = Rotations.FromEuler(angles.X, angles.Y, angles.Z);
        return new Vector4(turn.X, turn.Y, turn.Z, turn.W);
    }

    protected override void Blend(Vector4 value, float share) => sum += value * (Vector4.Dot(sum == default ? rest.AsVector4() : sum, value) < 0 ? -share : share);

    protected override void Stack(Vector4 value, float share) =>
        added *= Quaternion.Slerp(Quaternion.Identity, Quaternion.Inverse(rest) * value.AsQuaternion(), Math.Clamp(share, 0, 1));

    protected override void Write(Vector4 value)
    {
        Node.LocalRotation = Quaternion.Normalize(value.AsQuaternion()) * added;
        added = Quaternion.Identity;
    }
}

sealed class ActiveProperty : Property
{
    public ActiveProperty(Node node) : base(node) => authored = new Vector4(node.Active ? 1 : 0);
    protected override void Write(Vector4 value) => Node.Active = value.X >= 0.5f;
}

/// <summary>A value in all materials of a renderer.</summary>
sealed class MaterialProperty : Property
{
    readonly Renderer renderer;
    readonly string name;

    public MaterialProperty(Renderer renderer, string name) : base(renderer.node)
    {
        this.renderer = renderer;
        this.name = name;
        authored = renderer.material?.GetVector(name) ?? default;
    }

    protected override void Write(Vector4 value)
    {
        foreach (var material in renderer.Materials) material?.Set(name, value + extra);
    }
}

/// <summary>A public field or property of a component.</summary>
sealed class MemberProperty : Property
{
    readonly object owner;
    readonly Action<object, Vector4> set;

    public MemberProperty(Node node, object owner, Member member) : base(node)
    {
        this.owner = owner;
        set = MemberValues.Setter(member);
        authored = MemberValues.ToVector(member.Get(owner));
    }

    protected override void Write(Vector4 value) => set(owner, value + extra);
}
