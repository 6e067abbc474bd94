using System.Numerics;

namespace Engine.Characters;

/// <summary>What somebody wears over the legs, once he sits: it lies on the thighs, and falls from the knees.</summary>
static class LapCloth
{
    /// <summary>Walking raises no thigh as far: the cosine of its angle to the body.</summary>
    const float Walking = 0.8f, Seated = 0.3f;
    /// <summary>Where long ones bend.</summary>
    const float Height = Skeleton.Shin + Skeleton.Ankle - 0.04f;
    /// <summary>However wide they are, they lie as close to the legs as this, and get wider from there down.</summary>
    static readonly Vector3 close = new(0.2f, 9, 0.105f);

    /// <summary>Cross-sections from the hem up, with one more at the knees where the hem is below them.</summary>
    public static CrossSection[] Bend(params CrossSection[] rings)
    {
        CrossSection hem = rings[0], next = rings[1];
        if (hem.Center.Y >= Height) return rings;
        float part = (Height - hem.Center.Y) / (next.Center.Y - hem.Center.Y);
        return
        [
            hem,
            new(Vector3.Lerp(hem.Center, next.Center, part), float.Lerp(hem.Width, next.Width, part), float.Lerp(hem.Depth, next.Depth, part), hem.Bone) { Legs = float.Lerp(hem.Legs, next.Legs, part) },
            .. rings[1..],
        ];
    }

    /// <summary>Where a corner is that stands in a given place for as long as its wearer stands.</summary>
    public static Vector3 Lay(SkinVertex corner, Vector3 standing, Matrix4x4[] pose)
    {
        Vector3 hip = Skeleton.Place((Bone)corner.Other), knee = Skeleton.Place((Bone)corner.Knee);
        var bend = Vector3.Transform(knee, pose[corner.Other]);
        var thigh = (bend - Vector3.Transform(hip, pose[corner.Other])).Normalized();
        float raised = (Walking + Vector3.Dot(thigh, Vector3.TransformNormal(Axis.Up, pose[corner.Bone]).Normalized())) / (Walking - Seated);
        if (raised <= 0) return standing;
        float below = MathF.Max(0, Height - 0.001f - corner.Place.Y);
        var most = close + new Vector3(below / 2);
        var place = Vector3.Clamp(corner.Place, -most, most);
        if (below == 0) place = Vector3.Transform(place, pose[corner.Other]);
        else
        {
            var ahead = (thigh with { Y = 0 }).Normalized();
            var fall = place - knee;
            place = bend + Vector3.Cross(Axis.Up, ahead) * fall.X + Axis.Up * fall.Y + ahead * fall.Z;
        }
        return Vector3.Lerp(standing, place, MathF.Min(1, raised));
    }
}
