namespace Clv;

/// <summary>How a hand turns a flashlight: towards what it points at, no further than the wrist allows, a little late, and never quite still.</summary>
public sealed class FlashlightGrip(Node flashlight, Node rest, Node exact)
{
    readonly Noise1 shakeX = new(32), shakeY = new(32);
    Quaternion rotation = flashlight.LocalRotation;

    public void Turn(float maxAngle, float share)
    {
        var aim = Rotations.RotateTowards(rest.LocalRotation, exact.LocalRotation, maxAngle);
        rotation = Quaternion.Slerp(rotation, aim, Math.Clamp(share, 0, 1));
    }

    public void Shake(float speed, float degrees)
    {
        double time = Clock.Time * speed;
        flashlight.LocalRotation = rotation * Rotations.FromEuler(degrees * (2 * shakeX.Cubic(time) - 1), degrees * (2 * shakeY.Cubic(time) - 1), 0);
    }
}
