namespace Clv;

/// <summary>Turns a flashlight in a character's hand towards its target, within the limits of the wrist, with a delay and a slight shake.</summary>
public sealed class FlashlightGrip(Node flashlight, Node rest, Node aimed)
{
    readonly Noise1 shakeX = new(32), shakeY = new(32);
    Quaternion rotation = flashlight.LocalRotation;

    public void Aim(float maxAngle, float blend)
    {
        var targetRotation = Rotations.RotateTowards(rest.LocalRotation, aimed.LocalRotation, maxAngle);
        rotation = Quaternion.Slerp(rotation, targetRotation, Math.Clamp(blend, 0, 1));
    }

    public void Shake(float speed, float degrees)
    {
        double time = Clock.Time * speed;
        flashlight.LocalRotation = rotation * Rotations.FromEuler(degrees * (2 * shakeX.Cubic(time) - 1), degrees * (2 * shakeY.Cubic(time) - 1), 0);
    }
}
