namespace Clv;

/// <summary>A tugboat that lies still and rocks a little.</summary>
public abstract class MooredTugboat : VexelBehavior
{
    /// <summary>The part that rocks, and the part that stays level on it.</summary>
    public Node wobbleTransform, inverseWobbleTransform;
    /// <summary>Speed in radians per second, amplitude in degrees.</summary>
    public Vector3 wobbleSpeed, wobbleAmplitude;

    protected override void Update()
    {
        double time = Clock.Time;
        var hull = wobbleTransform.OrNull() ?? node;
        hull.LocalEuler = wobbleAmplitude * new Vector3(MathF.Sin(time * wobbleSpeed.X), MathF.Sin(time * wobbleSpeed.Y), MathF.Cos(time * wobbleSpeed.Z));
        if (inverseWobbleTransform.Exists()) inverseWobbleTransform.LocalRotation = Quaternion.Inverse(hull.LocalRotation);
    }
}
