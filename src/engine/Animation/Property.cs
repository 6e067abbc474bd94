/*
 * Blends the values of several clips into one value of a node, renderer or object. For each layer,
 * from the highest down, the weights of all its clips go to AddLayerWeight, then their values to
 * Mix, and CloseLayer passes the remaining weight on. Add collects additive clips apart from the
 * layers. Apply fills up with the authored value, calls the subclass's Write and resets the state
 * for the next step.
 */
using System.Numerics;

namespace Engine;

readonly record struct PropertyCurve(Property Property, Curve Curve);

/// <summary>A value that several clips can change at once. Each layer takes its weight, and the remainder keeps the authored value.</summary>
abstract class Property(Node node)
{
    /// <summary>
    /// Set once by the subclass's constructor, in the units of the clip's channels: for rotations
    /// these are Euler angles, not a quaternion.
    /// </summary>
    protected Vector4 authored;
    protected Vector4 sum, additiveOffset;
    float remainingWeight = 1, layerWeight;
    bool isClaimed, isAnimated, wasAnimated;

    public Node Node { get; } = node;
    public Vector4 Authored => authored;

    protected abstract void Write(Vector4 value);
    protected virtual Vector4 ToBlendable(Vector4 value) => value;
    protected virtual void Blend(Vector4 value, float weight) => sum += value * weight;
    protected virtual void BlendAdditive(Vector4 value, float weight) => additiveOffset += (value - authored) * weight;

    /// <summary>Adds a clip's weight to the current layer. The weights are scaled down if their sum exceeds 1.</summary>
    public void AddLayerWeight(float weight)
    {
        isClaimed = true;
        layerWeight += weight;
    }

    public void Mix(Vector4 value, float weight)
    {
        // Needs the layer's complete weight. Clips with weights 0.5 and 1 add up to 1.5, so they
        // get 1/3 and 2/3 of what higher layers left.
        Blend(ToBlendable(value), weight / MathF.Max(layerWeight, 1) * remainingWeight);
        isAnimated = true;
    }

    public void CloseLayer()
    {
        // A layer with weight 0.25 leaves 0.75 to those below; with 1 or more it leaves nothing.
        remainingWeight *= 1 - MathF.Min(layerWeight, 1);
        layerWeight = 0;
    }

    public void Add(Vector4 value, float weight)
    {
        BlendAdditive(ToBlendable(value), weight);
        isClaimed = isAnimated = true;
    }

    public void Apply()
    {
        if (isAnimated)
        {
            // With additive clips alone, the full weight is left, so the offset is added to the
            // authored value.
            if (remainingWeight > 0) Blend(ToBlendable(authored), remainingWeight);
            Write(sum);
            sum = additiveOffset = default;
        }
        // Clips for this value are playing, but their weight is 0.
        else if (isClaimed && wasAnimated)
        {
            // Restores the authored value once. After that, wasAnimated is false and nothing is
            // written, so other code can change the value.
            Blend(ToBlendable(authored), 1);
            Write(sum);
            sum = default;
        }
        wasAnimated = isAnimated;
        remainingWeight = 1;
        isClaimed = isAnimated = false;
    }
}

sealed class PositionProperty : Property
{
    readonly bool isOffset;

    /// <summary>"at" sets the position, "move" an offset from the authored position.</summary>
    public PositionProperty(Node node, bool isOffset) : base(node)
    {
        this.isOffset = isOffset;
        origin = node.LocalPosition;
        // For "move", authored stays 0, so that the remaining weight pulls the offset towards 0.
        // With an origin of 3, an offset of 2 at weight 0.5 gives 4.
        if (!isOffset) authored = new Vector4(origin, 0);
    }

    readonly Vector3 origin;
    protected override void Write(Vector4 value)
    {
        var position = new Vector3(value.X + additiveOffset.X, value.Y + additiveOffset.Y, value.Z + additiveOffset.Z);
        Node.LocalPosition = isOffset ? origin + position : position;
    }
}

sealed class ScaleProperty : Property
{
    public ScaleProperty(Node node) : base(node) => authored = new Vector4(node.LocalScale, 0);
    protected override void Write(Vector4 value) => Node.LocalScale = new Vector3(value.X + additiveOffset.X, value.Y + additiveOffset.Y, value.Z + additiveOffset.Z);
}

/// <summary>Channels are Euler angles in degrees, but values are blended as quaternions.</summary>
sealed class RotationProperty : Property
{
    readonly Quaternion authoredRotation;
    Quaternion additiveRotation = Quaternion.Identity;

    public RotationProperty(Node node) : base(node)
    {
        authoredRotation = node.LocalRotation;
        authored = new Vector4(node.LocalEuler, 0);
    }

    protected override Vector4 ToBlendable(Vector4 angles)
    {
        var rotation = Rotations.FromEuler(angles.X, angles.Y, angles.Z);
        return new Vector4(rotation.X, rotation.Y, rotation.Z, rotation.W);
    }

    /// <summary>
    /// A quaternion and its negative are the same rotation, but would cancel out in a sum. The sign
    /// is therefore chosen to match the sum so far, or the authored rotation for the first value.
    /// </summary>
    protected override void Blend(Vector4 value, float weight) => sum += value * (Vector4.Dot(sum == default ? authoredRotation.AsVector4() : sum, value) < 0 ? -weight : weight);

    /// <summary>
    /// Takes the clip's rotation relative to the authored one and scales it by turning only part of
    /// the way from identity.
    /// </summary>
    protected override void BlendAdditive(Vector4 value, float weight) =>
        additiveRotation *= Quaternion.Slerp(Quaternion.Identity, Quaternion.Inverse(authoredRotation) * value.AsQuaternion(), Math.Clamp(weight, 0, 1));

    protected override void Write(Vector4 value)
    {
        Node.LocalRotation = Quaternion.Normalize(value.AsQuaternion()) * additiveRotation;
        // Apply resets only the sum and additiveOffset, so this has to be reset here, or it would
        // build up with each step.
        additiveRotation = Quaternion.Identity;
    }
}

sealed class ActiveProperty : Property
{
    public ActiveProperty(Node node) : base(node) => authored = new Vector4(node.IsActive ? 1 : 0);
    /// <summary>
    /// If the node is authored active, a clip with value 0 switches it off once its weight exceeds
    /// 0.5.
    /// </summary>
    protected override void Write(Vector4 value) => Node.IsActive = value.X >= 0.5f;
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
        // The authored value comes from a single material, but Write sets the blended result in
        // all of them.
        authored = renderer.material?.GetVector(name) ?? default;
    }

    protected override void Write(Vector4 value)
    {
        foreach (var material in renderer.Materials) material?.Set(name, value + additiveOffset);
    }
}

/// <summary>A public field or property of a component, or of an object in it.</summary>
sealed class MemberProperty : Property
{
    readonly object owner;
    readonly Action<object, Vector4> setter;

    public MemberProperty(Node node, object owner, Member member) : base(node)
    {
        this.owner = owner;
        setter = MemberValues.GetSetter(member);
        authored = MemberValues.ToVector(member.Get(owner));
    }

    /// <summary>
    /// The setter converts after blending, so an int between 1 and 2 changes at the middle instead
    /// of losing its fraction per clip.
    /// </summary>
    protected override void Write(Vector4 value) => setter(owner, value + additiveOffset);
}
