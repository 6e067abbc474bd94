/*
 * Fills a BodyMeshBuilder with skull, trunk, limbs and hands for a model whose bones flag is set,
 * in place of the parts that Body adds. Joint positions come from Skeleton and the other
 * measurements are fixed numbers, so the WidthFactor of the builder changes nothing here. Each
 * cross-section follows a single bone, without blending. Body calls AddLowerLeg too, so a change
 * there shows on both kinds of character.
 */
using System.Numerics;

namespace Engine.Characters;

/// <summary>Builds the body of characters that are only bones.</summary>
static class BareBones
{
    static readonly Colour hollow = new(0.06f, 0.05f, 0.09f);

    public static void Build(BodyMeshBuilder builder, Colour bone)
    {
        AddSkull(builder, bone);
        AddTrunk(builder, bone);
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            var (shoulder, elbow, hand) = side < 0 ? (Bone.ShoulderL, Bone.ElbowL, Bone.HandL) : (Bone.ShoulderR, Bone.ElbowR, Bone.HandR);
            var (hip, knee, foot) = side < 0 ? (Bone.HipL, Bone.KneeL, Bone.FootL) : (Bone.HipR, Bone.KneeR, Bone.FootR);
            AddBone(builder, bone, shoulder, elbow, 0.05f);
            AddBone(builder, bone, elbow, hand, 0.044f);
            AddBone(builder, bone, hip, knee, 0.066f);
            AddLowerLeg(builder, bone, knee, foot);
            var wrist = Skeleton.GetPosition(hand);
            // With four sides and a face in front, the corners lie on the diagonals, so the hand
            // measures 0.707 times these numbers: a depth of 0.09 gives about 0.064.
            builder.AddLoft(bone, 4, true,
                new(wrist + new Vector3(0, 0.01f, 0), 0.035f, 0.045f, hand),
                new(wrist + new Vector3(0, -0.06f, 0.005f), 0.04f, 0.09f, hand),
                new(wrist + new Vector3(0, -0.16f, 0.015f), 0.02f, 0.06f, hand));
        }
    }

    /// <summary>Builds a lower leg. Also used for a character with one transparent leg.</summary>
    public static void AddLowerLeg(BodyMeshBuilder builder, Colour bone, Bone knee, Bone foot)
    {
        AddBone(builder, bone, knee, foot, 0.056f);
        var ankle = Skeleton.GetPosition(foot);
        // The two lower sections take only X from the ankle, so the sole lies at height 0 wherever
        // the joint is.
        builder.AddLoft(bone, 6, true,
            new(ankle with { Y = 0, Z = 0.05f }, 0.08f, 0.24f, foot),
            new(ankle with { Y = 0.03f, Z = 0.04f }, 0.07f, 0.2f, foot),
            new(ankle with { Y = 0.09f }, 0.045f, 0.06f, foot));
    }

    static void AddSkull(BodyMeshBuilder builder, Colour bone)
    {
        builder.AddLoft(bone, 6, true,
            new(new(0, 1.505f, 0.035f), 0.075f, 0.08f, Bone.Head),
            new(new(0, 1.565f, 0.025f), 0.115f, 0.12f, Bone.Head));
        builder.AddLoft(bone, 8, true,
            new(new(0, 1.57f, 0.02f), 0.115f, 0.13f, Bone.Head),
            new(new(0, 1.62f, 0.01f), 0.165f, 0.185f, Bone.Head),
            new(new(0, 1.7f, 0), 0.17f, 0.2f, Bone.Head),
            new(new(0, 1.755f, -0.005f), 0.1f, 0.12f, Bone.Head));
        builder.SkipOutline = true;
        // The sockets are dark boxes, not holes: their fronts reach Z = 0.1 or slightly more, just
        // ahead of the skull's face at about 0.095. Further back they would vanish inside it.
        foreach (int side in (ReadOnlySpan<int>)[-1, 1]) builder.AddBox(hollow, Bone.Head, new(0.037f * side, 1.64f, 0.088f), new(0.042f, 0.042f, 0.03f), 0.8f);
        builder.AddBox(hollow, Bone.Head, new(0, 1.592f, 0.085f), new(0.018f, 0.026f, 0.03f), 0.4f);
        // The flag stays set in the builder, so without this reset the trunk, limbs and clothes
        // that follow would lose their outline.
        builder.SkipOutline = false;
    }

    static void AddTrunk(BodyMeshBuilder builder, Colour bone)
    {
        // Each ring follows a different bone, so the spine bends in the stretches between the
        // rings.
        builder.AddLoft(bone, 5, true,
            new(new(0, 0.93f, -0.02f), 0.06f, 0.06f, Bone.Hips),
            new(new(0, 1.1f, -0.025f), 0.05f, 0.055f, Bone.Torso),
            new(new(0, 1.3f, -0.045f), 0.05f, 0.055f, Bone.Chest),
            new(new(0, 1.46f, -0.015f), 0.042f, 0.045f, Bone.Neck),
            new(new(0, 1.58f, 0), 0.042f, 0.045f, Bone.Head));
        builder.AddLoft(bone, 8, true,
            new(new(0, 0.88f, 0), 0.12f, 0.09f, Bone.Hips),
            new(new(0, 0.93f, 0), 0.27f, 0.16f, Bone.Hips),
            new(new(0, 1.0f, -0.02f), 0.29f, 0.15f, Bone.Hips),
            new(new(0, 1.01f, -0.02f), 0.2f, 0.1f, Bone.Hips));
        for (int rib = 0; rib < 5; rib++)
        {
            // The second and third ribs are widest: the widths from the lowest up are 0.237,
            // 0.259, 0.259, 0.237 and 0.215. Ribs are 0.03 high and 0.058 apart, which leaves gaps
            // of 0.028.
            float y = 1.14f + rib * 0.058f, width = 0.27f - MathF.Abs(rib - 1.5f) * 0.022f;
            builder.AddLoft(bone, 8, true, new(new(0, y, 0), width, width * 0.66f, Bone.Chest), new(new(0, y + 0.03f, -0.006f), width, width * 0.66f, Bone.Chest));
        }
        builder.AddBox(bone, Bone.Chest, new(0, 1.4f, 0), new(0.31f, 0.03f, 0.05f));
    }

    /// <summary>Builds a bone that is thick at both ends.</summary>
    static void AddBone(BodyMeshBuilder builder, Colour colour, Bone from, Bone to, float width)
    {
        Vector3 top = Skeleton.GetPosition(from), end = Skeleton.GetPosition(to);
        // All four rings follow the upper joint, so the bone stays rigid; the lower joint only
        // sets where it ends.
        builder.AddLoft(colour, 5, true,
            new(top + new Vector3(0, 0.02f, 0), width, width, from),
            new(Vector3.Lerp(top, end, 0.2f), width * 0.6f, width * 0.6f, from),
            new(Vector3.Lerp(top, end, 0.8f), width * 0.55f, width * 0.55f, from),
            new(end + new Vector3(0, 0.015f, 0), width * 0.95f, width * 0.95f, from));
    }
}
