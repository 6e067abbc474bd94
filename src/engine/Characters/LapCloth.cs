using System.Numerics;

namespace Engine.Characters;

/// <summary>Shapes skirts and coats over raised thighs, mostly of seated characters: the cloth lies on the thighs and falls from the knees.</summary>
static class LapCloth
{
    /// <summary>Cosine of the angle by which a thigh is raised when cloth begins to bend. Walking on level ground hardly raises it further.</summary>
    const float BendStartCosine = 0.8f;
    /// <summary>Cosine of the angle from which on cloth lies on the thigh completely.</summary>
    const float BendEndCosine = 0.3f;
    /// <summary>Height of a standing character's vertices, in metres, below which cloth falls from the knees.</summary>
    const float FallHeight = Skeleton.Shin + Skeleton.Ankle - 0.04f;
    /// <summary>In metres. Seated, even wide clothes stay this close to the middle of the body, and widen from the knees down. Their height is not limited.</summary>
    static readonly Vector3 seatedExtent = new(0.2f, 9, 0.105f);

    /// <summary>Takes cross-sections from the hem upwards, and adds one at the knees if the hem is below them.</summary>
    public static CrossSection[] AddKneeSection(params CrossSection[] rings)
    {
        CrossSection hem = rings[0], next = rings[1];
        if (hem.Centre.Y >= FallHeight) return rings;
        float fraction = (FallHeight - hem.Centre.Y) / (next.Centre.Y - hem.Centre.Y);
        return
        [
            hem,
            new(Vector3.Lerp(hem.Centre, next.Centre, fraction), float.Lerp(hem.Width, next.Width, fraction), float.Lerp(hem.Depth, next.Depth, fraction), hem.Bone) { LegWeight = float.Lerp(hem.LegWeight, next.LegWeight, fraction) },
            .. rings[1..],
        ];
    }

    /// <summary>Returns the position of a vertex in the current pose. <paramref name="standingPosition"/> is the position that it would have without bending over the lap.</summary>
    public static Vector3 BendVertex(SkinVertex vertex, Vector3 standingPosition, Matrix4x4[] pose)
    {
        Vector3 hip = Skeleton.GetPosition((Bone)vertex.OtherBone), knee = Skeleton.GetPosition((Bone)vertex.KneeBone);
        var kneePosition = Vector3.Transform(knee, pose[vertex.OtherBone]);
        var thigh = (kneePosition - Vector3.Transform(hip, pose[vertex.OtherBone])).Normalized();
        float seatedWeight = (BendStartCosine + Vector3.Dot(thigh, Vector3.TransformNormal(Axis.Up, pose[vertex.Bone]).Normalized())) / (BendStartCosine - BendEndCosine);
        if (seatedWeight <= 0) return standingPosition;
        float belowKnee = MathF.Max(0, FallHeight - 0.001f - vertex.Position.Y);
        var extent = seatedExtent + new Vector3(belowKnee / 2);
        var position = Vector3.Clamp(vertex.Position, -extent, extent);
        if (belowKnee == 0) position = Vector3.Transform(position, pose[vertex.OtherBone]);
        else
        {
            var forward = (thigh with { Y = 0 }).Normalized();
            var offset = position - knee;
            position = kneePosition + Vector3.Cross(Axis.Up, forward) * offset.X + Axis.Up * offset.Y + forward * offset.Z;
        }
        return Vector3.Lerp(standingPosition, position, MathF.Min(1, seatedWeight));
    }
}
