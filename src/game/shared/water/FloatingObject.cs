namespace Clv;

/// <summary>Floats: rocks, turns a little, and moves up and down, each at its own speed.</summary>
public abstract class FloatingObject : VexelBehavior
{
    public Node rootTransform, wobbleTransform;
    /// <summary>Stays level on the floating object.</summary>
    public Node wobbleInverseTransform;
    /// <summary>Speeds in radians per second, amplitudes in degrees, and <see cref="bobAmplitude"/> in metres.</summary>
    public float wobbleSpeed, wobbleAmplitude, spinSpeed, spinAmplitude, bobSpeed, bobAmplitude;
    protected float offset;

    protected override void Update()
    {
        double time = Clock.Time;
        wobbleTransform.LocalEuler = new Vector3(wobbleAmplitude * MathF.Sin(time * wobbleSpeed + offset), 0, wobbleAmplitude * MathF.Cos(time * wobbleSpeed + offset));
        rootTransform.LocalEuler = new Vector3(0, spinAmplitude * MathF.Sin(time * spinSpeed + offset), 0);
        wobbleTransform.LocalPosition = bobAmplitude * MathF.Cos(time * bobSpeed + offset) * Axis.Up;
        ApplyWeight();
        if (!wobbleInverseTransform.Exists()) return;
        wobbleInverseTransform.LocalPosition = -wobbleTransform.LocalPosition;
        wobbleInverseTransform.LocalRotation = Quaternion.Inverse(wobbleTransform.LocalRotation);
    }

    /// <summary>Tilts the object under the weight that it carries.</summary>
    protected virtual void ApplyWeight() { }
}
