namespace Clv;

/// <summary>An object that hangs and swings with the boat.</summary>
public class TugboatSwing : VexelBehavior
{
    /// <summary>Phase offset to the boat's motion, in cycles.</summary>
    public float phase;
    /// <summary>An additional motion of its own: cycles per second, and degrees if <see cref="swingAmplitude"/> and <see cref="TugboatMotion.amplitude"/> are 1.</summary>
    public float wobbleSpeed, wobbleAmplitude;
    public Vector3 swingAmplitude = Vector3.One;
    Quaternion initialRotation;

    protected override void Start() => initialRotation = node.Rotation;

    protected override void Update()
    {
        if (myRenderer is { IsVisible: false }) return;
        var boat = TugboatMotion.main;
        var swingRotation = initialRotation * Quaternion.Inverse(Rotations.FromEuler(boat.GetRotationOffset(phase) * swingAmplitude));
        var (sin, cos) = MathF.SinCos(MathF.Tau * Clock.Time * wobbleSpeed);
        float wobbleAngle = wobbleAmplitude * MathF.Sqrt(boat.amplitude);
        node.Rotation = swingRotation * Rotations.FromEuler(swingAmplitude.X * wobbleAngle * sin, swingAmplitude.Y * wobbleAngle * cos, 0);
    }
}
