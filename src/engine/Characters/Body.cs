using System.Numerics;

namespace Engine.Characters;

/// <summary>Builds head, trunk, arms and legs, dressed in shirt, trousers and shoes.</summary>
static class Body
{
    public static void Sew(BodyMeshBuilder tailor, CharacterModel figure)
    {
        Head(tailor, figure.skin);
        Trunk(tailor, figure.shirt, figure.trousers, 0);
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            Arm(tailor, side, figure.shirt, 0);
            Hand(tailor, side, figure.skin);
            Leg(tailor, side, figure);
        }
    }

    static void Head(BodyMeshBuilder tailor, Colour skin)
    {
        tailor.Wrap(skin, 6, true,
            new(new(0, 1.43f, -0.012f), 0.115f, 0.11f, Bone.Chest),
            new(new(0, 1.56f, 0), 0.095f, 0.1f, Bone.Head));
        tailor.Wrap(skin, 8, true,
            new(new(0, 1.52f, 0.035f), 0.085f, 0.09f, Bone.Head),
            new(new(0, 1.565f, 0.017f), 0.148f, 0.165f, Bone.Head),
            new(new(0, 1.64f, 0.008f), 0.168f, 0.19f, Bone.Head),
            new(new(0, 1.705f, 0), 0.155f, 0.18f, Bone.Head),
            new(new(0, 1.75f, -0.005f), 0.085f, 0.1f, Bone.Head));
        // The nose shows from a distance which way a character faces.
        tailor.Plain = true;
        tailor.Wrap(skin, 4, false,
            new(new(0, 1.588f, 0.095f), 0.032f, 0.05f, Bone.Head),
            new(new(0, 1.645f, 0.092f), 0.014f, 0.016f, Bone.Head));
        tailor.Plain = false;
    }

    public static void Trunk(BodyMeshBuilder tailor, Colour above, Colour below, float loose)
    {
        float b = tailor.Build;
        // No outline here: the legs already draw it.
        tailor.Plain = true;
        tailor.Wrap(below, 8, true,
            new(new(0, 0.84f, 0), 0.2f * b, 0.19f * b, Bone.Hips),
            new(new(0, 0.91f, 0), 0.315f * b, 0.215f * b, Bone.Hips),
            new(new(0, 1.03f, 0), 0.27f * b, 0.19f * b, Bone.Hips, Bone.Torso, 0.5f));
        tailor.Plain = false;
        tailor.Wrap(above, 8, true, Chest(b, loose));
    }

    /// <summary>Returns the cross-sections from the waist to the neck. <paramref name="loose"/> is added to their width and depth, in metres.</summary>
    public static CrossSection[] Chest(float b, float loose) =>
    [
        new(new(0, 1.0f, 0), 0.28f * b + loose, 0.2f * b + loose, Bone.Hips, Bone.Torso, 0.4f),
        new(new(0, 1.1f, 0), 0.272f * b + loose, 0.195f * b + loose, Bone.Torso),
        new(new(0, 1.26f, 0.008f), 0.325f * b + loose, 0.228f * b + loose, Bone.Chest),
        new(new(0, 1.36f, 0), 0.335f * b + loose, 0.205f * b + loose, Bone.Chest),
        new(new(0, 1.425f, -0.008f), 0.24f * b + loose, 0.16f + loose, Bone.Chest),
        new(new(0, 1.465f, -0.012f), 0.12f + loose, 0.12f + loose, Bone.Chest),
    ];

    public static void Arm(BodyMeshBuilder tailor, int side, Colour cloth, float loose)
    {
        var (shoulder, elbow, hand) = side < 0 ? (Bone.ShoulderL, Bone.ElbowL, Bone.HandL) : (Bone.ShoulderR, Bone.ElbowR, Bone.HandR);
        Vector3 top = Skeleton.Place(shoulder), bend = Skeleton.Place(elbow), wrist = Skeleton.Place(hand);
        float b = (tailor.Build + 1) / 2;
        tailor.Wrap(cloth, 6, true,
            new(top + new Vector3(-0.045f * side, 0.016f, -0.005f), 0.06f * b + loose, 0.08f * b + loose, shoulder, Bone.Chest, 0.7f),
            new(top + new Vector3(-0.006f * side, -0.026f, 0), 0.104f * b + loose, 0.116f * b + loose, shoulder, Bone.Chest, 0.3f),
            new(top + new Vector3(0, -0.1f, 0), 0.1f * b + loose, 0.11f * b + loose, shoulder),
            new(bend + new Vector3(0, 0.04f, 0), 0.085f * b + loose, 0.092f * b + loose, shoulder, elbow, 0.25f),
            new(bend + new Vector3(0, -0.04f, 0), 0.083f * b + loose, 0.088f * b + loose, shoulder, elbow, 0.75f),
            new(wrist + new Vector3(0, 0.02f, 0), 0.068f + loose, 0.074f + loose, elbow));
    }

    static void Hand(BodyMeshBuilder tailor, int side, Colour skin)
    {
        var bone = side < 0 ? Bone.HandL : Bone.HandR;
        var wrist = Skeleton.Place(bone);
        tailor.Wrap(skin, 4, true,
            new(wrist + new Vector3(0, 0.03f, 0), 0.055f, 0.065f, bone),
            new(wrist + new Vector3(0, -0.05f, 0.005f), 0.06f, 0.1f, bone),
            new(wrist + new Vector3(0, -0.14f, 0.01f), 0.035f, 0.06f, bone));
    }

    static void Leg(BodyMeshBuilder tailor, int side, CharacterModel figure)
    {
        var (hip, knee, foot) = side < 0 ? (Bone.HipL, Bone.KneeL, Bone.FootL) : (Bone.HipR, Bone.KneeR, Bone.FootR);
        Vector3 top = Skeleton.Place(hip), bend = Skeleton.Place(knee), ankle = Skeleton.Place(foot);
        float b = (tailor.Build + 1) / 2;
        ReadOnlySpan<CrossSection> rings =
        [
            new(top + new Vector3(0, 0.04f, 0), 0.14f * b, 0.17f * b, Bone.Hips, hip, 0.4f),
            new(top + new Vector3(0, -0.08f, 0), 0.168f * b, 0.18f * b, hip, Bone.Hips, 0.15f),
            new(bend + new Vector3(0, 0.06f, 0), 0.125f * b, 0.135f * b, hip, knee, 0.2f),
            new(bend + new Vector3(0, -0.05f, 0), 0.118f * b, 0.125f * b, hip, knee, 0.8f),
            new(bend + new Vector3(0, -0.16f, -0.008f), 0.115f * b, 0.125f * b, knee),
            new(ankle + new Vector3(0, 0.02f, 0), 0.095f, 0.105f, knee, foot, 0.2f),
        ];
        if (side < 0 && figure.transparentLeg is { } light)
        {
            tailor.Wrap(figure.trousers, 6, true, rings[..3]);
            BareBones.LowerLeg(tailor, light, knee, foot);
            return;
        }
        bool bare = figure.trouserLength < 1 || figure.skirt != null;
        // A skirt covers the hips, so their cross-section is left out.
        tailor.Wrap(bare ? figure.skin : figure.trousers, 6, true, rings[(figure.skirt != null ? 1 : 0)..]);
        if (bare && figure.skirt == null) tailor.Wrap(figure.trousers, 6, true, [.. rings[..3].ToArray().Select(r => r with { Width = r.Width + 0.025f, Depth = r.Depth + 0.025f })]);
        Shoe(tailor, foot, ankle, figure.shoes);
    }

    static void Shoe(BodyMeshBuilder tailor, Bone foot, Vector3 ankle, Colour colour) => tailor.Wrap(colour, 8, true,
        new(ankle with { Y = 0, Z = 0.05f }, 0.1f, 0.27f, foot),
        new(ankle with { Y = 0.04f, Z = 0.045f }, 0.1f, 0.255f, foot),
        new(ankle with { Y = 0.085f, Z = 0.012f }, 0.095f, 0.16f, foot),
        new(ankle with { Y = 0.13f, Z = -0.005f }, 0.09f, 0.1f, foot));
}
