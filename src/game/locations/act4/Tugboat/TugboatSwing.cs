namespace Clv;

/// <summary>Hangs: lamps, pans, a coat.</summary>
public class TugboatSwing : VexelBehavior
{
    /// <summary>In rounds behind the boat.</summary>
    public float phase;
    /// <summary>A little unrest of its own: how often a second, and how far in degrees.</summary>
    public float wobbleSpeed, wobbleAmplitude;
    public Vector3 swingAmplitude = Vector3.One;
    Quaternion initialRotation;

    protected override void Start() => initialRotation = node.Rotation;

    protected override void Update()
    {
        if (myRenderer is { IsVisible: false }) return;
        var boat = TugboatMotion.main;
        var swung = initialRotation * Quaternion.Inverse(Rotations.FromEuler(boat.GetRotationOffset(phase) * swingAmplitude));
        var (sin, cos) = MathF.SinCos(MathF.Tau * Clock.Time * wobbleSpeed);
        float unrest = wobbleAmplitude * MathF.Sqrt(boat.amplitude);
        node.Rotation = swung * Rotations.FromEuler(swingAmplitude.X * unrest * sin, swingAmplitude.Y * unrest * cos, 0);
    }
}
