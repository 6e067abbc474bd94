using System.Numerics;

namespace Engine.Characters;

/// <summary>Shapes the skirts and coats of seated characters: the cloth lies on the thighs and falls from the knees.</summary>
static class LapCloth
{
    /// <summary>Cosine of the angle between thigh and body at which cloth begins to bend. Walking does not raise a thigh as far.</summary>
    const float Walking = 0.8f;
    /// <summary>Cosine of the angle at which cloth lies on the thigh completely.</summary>
    const float Seated = 0.3f;
    /// <summary>Height of a standing character's vertices, in metres, below which cloth falls from the knees.</summary>
    const float Height = Skeleton.Shin + Skeleton.Ankle - 0.04f;
    /// <summary>In metres. Seated, even wide clothes stay this close to the middle of the body, and widen from the knees down.</summary>
    static readonly Vector3 close = new(0.2f, 9, 0.105f);

    /// <summary>Takes cross-sections from the hem upwards, and adds one at the knees if the hem is below them.</summary>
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

    /// <summary>Returns the position of a vertex in the current pose. <paramref name="standing"/> is the position that it would have without bending over the lap.</summary>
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
