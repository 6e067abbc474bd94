using System.Numerics;

namespace Engine.Characters;

/// <summary>Inverse kinematics for the legs of a clip: each foot is where the clip plans it, as far as the leg reaches, so that planted feet stay on the ground while the hips move.</summary>
static class FootIk
{
    /// <summary>In metres, from the ankle forward to the ball of the foot.</summary>
    const float BallDistance = 0.13f;
    /// <summary>In metres, from the ankle back to the heel.</summary>
    const float HeelDistance = 0.08f;
    /// <summary>In degrees. How far the feet point outwards.</summary>
    const float ToeOutAngle = 7;
    /// <summary>Number of keys that are computed for each second of a clip.</summary>
    const float KeysPerSecond = 30;

    /// <summary>Replaces the curves "step L" and "step R" of a clip by rotations of hip, knee and foot.</summary>
    public static void Solve(Clip clip)
    {
        foreach (bool isLeft in (ReadOnlySpan<bool>)[true, false])
            if (clip.Curves.Find(c => c.target == (isLeft ? "step L" : "step R")) is { } plan)
            {
                clip.Curves.Remove(plan);
                Solve(clip, plan, isLeft);
            }
    }

    /// <summary>The four channels of a plan: distance ahead of the foot's usual position below the hip, height of its lowest point, angle by which the heel is raised, in degrees, and distance to the right.</summary>
    static void Solve(Clip clip, Curve plan, bool isLeft)
    {
        int side = isLeft ? -1 : 1;
        var hipsPosition = clip.Curves.Find(c => c.target == GetRotationTarget(Bone.Hips).Replace(".turn", ".move"));
        var hipsRotation = clip.Curves.Find(c => c.target == GetRotationTarget(Bone.Hips));
        Curve hip = clip.GetCurve(GetRotationTarget(isLeft ? Bone.HipL : Bone.HipR)), knee = clip.GetCurve(GetRotationTarget(isLeft ? Bone.KneeL : Bone.KneeR)), foot = clip.GetCurve(GetRotationTarget(isLeft ? Bone.FootL : Bone.FootR));
        int count = (int)MathF.Ceiling(clip.Length * KeysPerSecond);
        for (int i = 0; i <= count; i++)
        {
            float time = clip.Length * i / count;
            var planned = plan.Evaluate(time, default);
            var hipsAngles = hipsRotation?.Evaluate(time, default) ?? default;
            var rotation = Rotations.FromEuler(hipsAngles.X, hipsAngles.Y, hipsAngles.Z);
            var hipsOffset = hipsPosition?.Evaluate(time, default) ?? default;
            var pelvis = Skeleton.GetPosition(Bone.Hips);
            var joint = pelvis + new Vector3(hipsOffset.X, hipsOffset.Y, hipsOffset.Z) + rotation.Rotate(Skeleton.GetPosition(isLeft ? Bone.HipL : Bone.HipR) - pelvis);
            var leg = Quaternion.Inverse(rotation).Rotate(GetAnklePosition(planned, side) - joint);
            var (thighAngle, kneeAngle, sideAngle) = SolveLeg(leg);
            AddKey(hip, time, thighAngle, 0, sideAngle);
            AddKey(knee, time, kneeAngle, 0, 0);
            AddKey(foot, time, planned.Z - thighAngle - kneeAngle - hipsAngles.X, ToeOutAngle * side - hipsAngles.Y, -sideAngle - hipsAngles.Z);
        }
    }

    static string GetRotationTarget(Bone bone) => Skeleton.GetPath(bone.ToString()) + ".turn";

    static void AddKey(Curve curve, float time, float x, float y, float z)
    {
        curve.GetChannel(0).Add(time, x, Ease.Linear);
        curve.GetChannel(1).Add(time, y, Ease.Linear);
        curve.GetChannel(2).Add(time, z, Ease.Linear);
    }

    static Vector3 GetAnklePosition(Vector4 plan, int side)
    {
        float heelRadians = plan.Z * Rotations.ToRadians;
        float height = plan.Y + MathF.Max(0, (BallDistance + HeelDistance) * MathF.Sin(-heelRadians));
        var fromBall = Rotations.FromEuler(plan.Z, 0, 0).Rotate(new Vector3(0, Skeleton.Ankle, -BallDistance));
        return new Vector3(side * Skeleton.HipSide + plan.W, height, BallDistance + plan.X) + fromBall;
    }

    /// <summary>Returns the angles, in degrees, that bring the ankle to a position relative to the hip. The knee bends forward.</summary>
    static (float thighAngle, float kneeAngle, float sideAngle) SolveLeg(Vector3 leg)
    {
        const float A = Skeleton.Thigh, B = Skeleton.Shin;
        float length = Math.Clamp(leg.Length(), 0.2f, (A + B) * 0.9995f);
        float hipRadians = MathF.Acos((A * A + length * length - B * B) / (2 * A * length));
        float kneeRadians = MathF.Acos((A * A + B * B - length * length) / (2 * A * B));
        float forwardRadians = MathF.Atan2(leg.Z, -leg.Y);
        return (-(forwardRadians + hipRadians) * Rotations.ToDegrees, (MathF.PI - kneeRadians) * Rotations.ToDegrees, MathF.Asin(Math.Clamp(leg.X / length, -1, 1)) * Rotations.ToDegrees);
    }
}
