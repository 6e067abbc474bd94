using System.Numerics;

namespace Engine;

/// <summary>Directions, angles and rotations. Vectors without length do not result in NaN.</summary>
public static class Rotations
{
    public const float ToRadians = MathF.PI / 180;
    public const float ToDegrees = 180 / MathF.PI;
    /// <summary>Shorter vectors become zero when they are normalized.</summary>
    const float MinLength = 0.00001f;

    /// <summary>Returns the vector with length 1, or zero if it has (almost) no length.</summary>
    public static Vector3 Normalized(this Vector3 v)
    {
        float length = v.Length();
        return length > MinLength ? v / length : Vector3.Zero;
    }

    public static Vector2 Normalized(this Vector2 v)
    {
        float length = v.Length();
        return length > MinLength ? v / length : Vector2.Zero;
    }

    /// <summary>Returns the unsigned angle in degrees; 0 if one of the vectors has no length.</summary>
    public static float Angle(Vector3 a, Vector3 b)
    {
        float lengths = MathF.Sqrt(a.LengthSquared() * b.LengthSquared());
        if (lengths < 1e-15f) return 0;
        return MathF.Acos(Math.Clamp(Vector3.Dot(a, b) / lengths, -1, 1)) * ToDegrees;
    }

    public static float Angle(Quaternion a, Quaternion b)
    {
        float dot = MathF.Min(MathF.Abs(Quaternion.Dot(a, b)), 1);
        return dot > 0.999999f ? 0 : MathF.Acos(dot) * 2 * ToDegrees;
    }

    public static float SignedAngle(Vector3 from, Vector3 to, Vector3 axis) =>
        Angle(from, to) * (Vector3.Dot(axis, Vector3.Cross(from, to)) < 0 ? -1 : 1);

    /// <summary>Rotates about z, then x, then y.</summary>
    public static Quaternion FromEuler(Vector3 degrees) =>
        Quaternion.CreateFromYawPitchRoll(degrees.Y * ToRadians, degrees.X * ToRadians, degrees.Z * ToRadians);

    public static Quaternion FromEuler(float x, float y, float z) => FromEuler(new Vector3(x, y, z));

    public static Quaternion FromAxisAngle(Vector3 axis, float degrees)
    {
        axis = axis.Normalized();
        return axis == Vector3.Zero ? Quaternion.Identity : Quaternion.CreateFromAxisAngle(axis, degrees * ToRadians);
    }

    /// <summary>Angles about x, y and z in degrees, each from 0 up to 360.</summary>
    public static Vector3 ToEuler(this Quaternion q)
    {
        q = Quaternion.Normalize(q);
        // A rotation about x alone keeps its angle, even beyond 90 degrees.
        if (MathF.Abs(q.Y) < 1e-6f && MathF.Abs(q.Z) < 1e-6f) return new Vector3(WrapAngle(2 * MathF.Atan2(q.X, q.W) * ToDegrees), 0, 0);
        float sinPitch = 2 * (q.W * q.X - q.Y * q.Z);
        float x, y, z;
        if (MathF.Abs(sinPitch) > 0.99999f)
        {
            x = MathF.CopySign(MathF.PI / 2, sinPitch);
            y = 2 * MathF.Atan2(q.Y, q.W);
            z = 0;
        }
        else
        {
            x = MathF.Asin(sinPitch);
            y = MathF.Atan2(2 * (q.W * q.Y + q.X * q.Z), 1 - 2 * (q.X * q.X + q.Y * q.Y));
            z = MathF.Atan2(2 * (q.W * q.Z + q.X * q.Y), 1 - 2 * (q.X * q.X + q.Z * q.Z));
        }
        return new Vector3(WrapAngle(x * ToDegrees), WrapAngle(y * ToDegrees), WrapAngle(z * ToDegrees));
    }

    /// <summary>Returns an equal angle from 0 up to, but not including, 360.</summary>
    public static float WrapAngle(float degrees)
    {
        degrees %= 360;
        if (degrees < 0) degrees += 360;
        return degrees >= 360 ? 0 : degrees;
    }

    /// <summary>Returns the shortest turn from one heading to another, from -180 to 180.</summary>
    public static float DeltaAngle(float from, float to)
    {
        float turn = WrapAngle(to - from);
        return turn > 180 ? turn - 360 : turn;
    }

    /// <summary>Returns the rotation that looks along a direction; null if the direction has no length.</summary>
    public static Quaternion? LookRotation(Vector3 forward, Vector3? up = null)
    {
        forward = forward.Normalized();
        if (forward == Vector3.Zero) return null;
        var right = Vector3.Cross(up ?? Axis.Up, forward).Normalized();
        if (right == Vector3.Zero) return FromToRotation(Axis.Forward, forward);
        var above = Vector3.Cross(forward, right);
        return Quaternion.Normalize(Quaternion.CreateFromRotationMatrix(new Matrix4x4(
            right.X, right.Y, right.Z, 0,
            above.X, above.Y, above.Z, 0,
            forward.X, forward.Y, forward.Z, 0,
            0, 0, 0, 1)));
    }

    /// <summary>Returns the shortest rotation from one direction to another.</summary>
    public static Quaternion FromToRotation(Vector3 from, Vector3 to)
    {
        from = from.Normalized();
        to = to.Normalized();
        if (from == Vector3.Zero || to == Vector3.Zero) return Quaternion.Identity;
        float dot = Vector3.Dot(from, to);
        if (dot < -0.999999f)
        {
            var side = Vector3.Cross(Axis.Right, from).Normalized();
            if (side == Vector3.Zero) side = Vector3.Cross(Axis.Up, from).Normalized();
            return Quaternion.CreateFromAxisAngle(side, MathF.PI);
        }
        var cross = Vector3.Cross(from, to);
        return Quaternion.Normalize(new Quaternion(cross, 1 + dot));
    }

    /// <summary>Rotates towards a target by a limited number of degrees, without overshooting.</summary>
    public static Quaternion RotateTowards(Quaternion from, Quaternion to, float degrees)
    {
        float angle = Angle(from, to);
        return angle == 0 || degrees >= angle ? to : Quaternion.Slerp(from, to, degrees / angle);
    }

    public static Vector3 Rotate(this Quaternion rotation, Vector3 v) => Vector3.Transform(v, rotation);
}
