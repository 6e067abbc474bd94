namespace Clv;

/// <summary>Rotations with an angular velocity.</summary>
public static class QuaternionUtil
{
    /// <summary>Returns the derivative of a rotation at an angular velocity in world space, in radians per second.</summary>
    public static Quaternion AngVelToDeriv(Quaternion Current, Vector3 AngVel) => new Quaternion(AngVel, 0) * Current * 0.5f;

    public static Vector3 DerivToAngVel(Quaternion Current, Quaternion Deriv)
    {
        var spin = Deriv * Quaternion.Inverse(Current) * 2;
        return new Vector3(spin.X, spin.Y, spin.Z);
    }

    public static Quaternion IntegrateRotation(Quaternion Rotation, Vector3 AngularVelocity, float DeltaTime) =>
        Normalize(Rotation + AngVelToDeriv(Rotation, AngularVelocity) * DeltaTime);

    /// <summary>Applies a damped spring to each of the four components, the shorter way round.</summary>
    public static Quaternion SmoothDamp(Quaternion rot, Quaternion target, ref Quaternion deriv, float time, float max = float.PositiveInfinity)
    {
        float seconds = Clock.Delta;
        if (seconds == 0) return rot;
        if (!(Quaternion.Dot(rot, target) > 0)) target = -target;
        var next = Normalize(new Quaternion(
            Maths.DampedSpring(rot.X, target.X, ref deriv.X, time, max, seconds),
            Maths.DampedSpring(rot.Y, target.Y, ref deriv.Y, time, max, seconds),
            Maths.DampedSpring(rot.Z, target.Z, ref deriv.Z, time, max, seconds),
            Maths.DampedSpring(rot.W, target.W, ref deriv.W, time, max, seconds)));
        deriv = (next - rot) * (1 / seconds);
        return next;
    }

    static Quaternion Normalize(Quaternion q)
    {
        float length = q.Length();
        return length > 0.00001f ? q * (1 / length) : default;
    }
}
