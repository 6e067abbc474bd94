namespace Clv;

/// <summary>Floats on still water: tips, turns a little, goes up and down, each in its own time.</summary>
public abstract class FloatingObject : VexelBehavior
{
    public Node rootTransform, wobbleTransform;
    /// <summary>Stays level on it.</summary>
    public Node wobbleInverseTransform;
    /// <summary>Radians a second; degrees, and metres.</summary>
    public float wobbleSpeed, wobbleAmplitude, spinSpeed, spinAmplitude, bobSpeed, bobAmplitude;
    protected float offset;

    protected override void Update()
    {
        double now = Clock.Time;
        wobbleTransform.LocalEuler = new Vector3(wobbleAmplitude * MathF.Sin(now * wobbleSpeed + offset), 0, wobbleAmplitude * MathF.Cos(now * wobbleSpeed + offset));
        rootTransform.LocalEuler = new Vector3(0, spinAmplitude * MathF.Sin(now * spinSpeed + offset), 0);
        wobbleTransform.LocalPosition = bobAmplitude * MathF.Cos(now * bobSpeed + offset) * Axis.Up;
        Tip();
        if (!wobbleInverseTransform.Exists()) return;
        wobbleInverseTransform.LocalPosition = -wobbleTransform.LocalPosition;
        wobbleInverseTransform.LocalRotation = Quaternion.Inverse(wobbleTransform.LocalRotation);
    }

    /// <summary>Under whatever weighs upon it.</summary>
    protected virtual void Tip() { }
}
