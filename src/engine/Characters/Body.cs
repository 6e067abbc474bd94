/*
 * Adds the body of a dressed person to a BodyMeshBuilder as overlapping closed lofts, one or more
 * for each part. Joint positions come from Skeleton and the sizes fit its standard height;
 * CharacterModel.AddTo later scales the whole rig to the height of the model. WidthFactor broadens
 * the trunk fully and the limbs by half, but leaves head, hands and shoes alone. Rings near a
 * joint share their weight between two bones, so that cloth bends there instead of breaking.
 * CharacterModel.BuildMesh runs this before it adds clothes and accessories to the same builder.
 */
using System.Numerics;

namespace Engine.Characters;

/// <summary>Builds head, trunk, arms and legs, dressed in shirt, trousers and shoes.</summary>
static class Body
{
    public static void Build(BodyMeshBuilder builder, CharacterModel model)
    {
        AddHead(builder, model.skin);
        AddTrunk(builder, model.shirt, model.trousers, 0);
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            AddArm(builder, side, model.shirt, 0);
            AddHand(builder, side, model.skin);
            AddLeg(builder, side, model);
        }
    }

    static void AddHead(BodyMeshBuilder builder, Colour skin)
    {
        // The neck starts inside the collar, whose last section is 0.12 wide at height 1.465. Its
        // lower ring follows the chest and its upper ring the head, so it bends when the head
        // turns.
        builder.AddLoft(skin, 6, true,
            new(new(0, 1.43f, -0.012f), 0.115f, 0.11f, Bone.Chest),
            new(new(0, 1.56f, 0), 0.095f, 0.1f, Bone.Head));
        builder.AddLoft(skin, 8, true,
            new(new(0, 1.52f, 0.035f), 0.085f, 0.09f, Bone.Head),
            new(new(0, 1.565f, 0.017f), 0.148f, 0.165f, Bone.Head),
            new(new(0, 1.64f, 0.008f), 0.168f, 0.19f, Bone.Head),
            new(new(0, 1.705f, 0), 0.155f, 0.18f, Bone.Head),
            new(new(0, 1.75f, -0.005f), 0.085f, 0.1f, Bone.Head));
        // The nose shows from a distance which way a character faces.
        builder.SkipOutline = true;
        // Four sides with a corner in front make a ridge. It stands about 0.026 out of the face at
        // the bottom and only 0.004 at the top.
        builder.AddLoft(skin, 4, false,
            new(new(0, 1.588f, 0.095f), 0.032f, 0.05f, Bone.Head),
            new(new(0, 1.645f, 0.092f), 0.014f, 0.016f, Bone.Head));
        builder.SkipOutline = false;
    }

    public static void AddTrunk(BodyMeshBuilder builder, Colour above, Colour below, float extraWidth)
    {
        float b = builder.WidthFactor;
        // No outline around the hips: the legs have one there.
        builder.SkipOutline = true;
        // The top ring at 1.03 reaches above the start of the upper part at 1.0 and is slightly
        // narrower, so the seam stays hidden inside the shirt. The extra width is not added here.
        builder.AddLoft(below, 8, true,
            new(new(0, 0.84f, 0), 0.2f * b, 0.19f * b, Bone.Hips),
            new(new(0, 0.91f, 0), 0.315f * b, 0.215f * b, Bone.Hips),
            new(new(0, 1.03f, 0), 0.27f * b, 0.19f * b, Bone.Hips, Bone.Torso, 0.5f));
        builder.SkipOutline = false;
        // The collar section has no width factor, because the neck has the same size in every
        // build.
        builder.AddLoft(above, 8, true, GetChestSections(b, extraWidth));
    }

    /// <summary>Returns the cross-sections from the waist to the neck. <paramref name="extraWidth"/> is added to their width and depth, in metres.</summary>
    public static CrossSection[] GetChestSections(float widthFactor, float extraWidth) =>
    [
        new(new(0, 1.0f, 0), 0.28f * widthFactor + extraWidth, 0.2f * widthFactor + extraWidth, Bone.Hips, Bone.Torso, 0.4f),
        new(new(0, 1.1f, 0), 0.272f * widthFactor + extraWidth, 0.195f * widthFactor + extraWidth, Bone.Torso),
        new(new(0, 1.26f, 0.008f), 0.325f * widthFactor + extraWidth, 0.228f * widthFactor + extraWidth, Bone.Chest),
        new(new(0, 1.36f, 0), 0.335f * widthFactor + extraWidth, 0.205f * widthFactor + extraWidth, Bone.Chest),
        new(new(0, 1.425f, -0.008f), 0.24f * widthFactor + extraWidth, 0.16f + extraWidth, Bone.Chest),
        new(new(0, 1.465f, -0.012f), 0.12f + extraWidth, 0.12f + extraWidth, Bone.Chest),
    ];

    public static void AddArm(BodyMeshBuilder builder, int side, Colour cloth, float extraWidth)
    {
        var (shoulder, elbow, hand) = side < 0 ? (Bone.ShoulderL, Bone.ElbowL, Bone.HandL) : (Bone.ShoulderR, Bone.ElbowR, Bone.HandR);
        Vector3 top = Skeleton.GetPosition(shoulder), bend = Skeleton.GetPosition(elbow), wrist = Skeleton.GetPosition(hand);
        // Limbs take half of the deviation from average: a width factor of 1.4 gives 1.2 here.
        float b = (builder.WidthFactor + 1) / 2;
        // The first two rings are shifted towards the trunk, by the opposite sign of the side, and
        // follow the chest by 0.7 and 0.3 to keep the armpit closed when the arm is raised. Around
        // the elbow, the weight of the forearm rises from 0.25 to 0.75 over 0.08.
        builder.AddLoft(cloth, 6, true,
            new(top + new Vector3(-0.045f * side, 0.016f, -0.005f), 0.06f * b + extraWidth, 0.08f * b + extraWidth, shoulder, Bone.Chest, 0.7f),
            new(top + new Vector3(-0.006f * side, -0.026f, 0), 0.104f * b + extraWidth, 0.116f * b + extraWidth, shoulder, Bone.Chest, 0.3f),
            new(top + new Vector3(0, -0.1f, 0), 0.1f * b + extraWidth, 0.11f * b + extraWidth, shoulder),
            new(bend + new Vector3(0, 0.04f, 0), 0.085f * b + extraWidth, 0.092f * b + extraWidth, shoulder, elbow, 0.25f),
            new(bend + new Vector3(0, -0.04f, 0), 0.083f * b + extraWidth, 0.088f * b + extraWidth, shoulder, elbow, 0.75f),
            new(wrist + new Vector3(0, 0.02f, 0), 0.068f + extraWidth, 0.074f + extraWidth, elbow));
    }

    static void AddHand(BodyMeshBuilder builder, int side, Colour skin)
    {
        var bone = side < 0 ? Bone.HandL : Bone.HandR;
        var wrist = Skeleton.GetPosition(bone);
        // The hand begins 0.01 above the end of the sleeve and is thinner than it, so no gap shows
        // at the wrist.
        builder.AddLoft(skin, 4, true,
            new(wrist + new Vector3(0, 0.03f, 0), 0.055f, 0.065f, bone),
            new(wrist + new Vector3(0, -0.05f, 0.005f), 0.06f, 0.1f, bone),
            new(wrist + new Vector3(0, -0.14f, 0.01f), 0.035f, 0.06f, bone));
    }

    static void AddLeg(BodyMeshBuilder builder, int side, CharacterModel model)
    {
        var (hip, knee, foot) = side < 0 ? (Bone.HipL, Bone.KneeL, Bone.FootL) : (Bone.HipR, Bone.KneeR, Bone.FootR);
        Vector3 top = Skeleton.GetPosition(hip), bend = Skeleton.GetPosition(knee), ankle = Skeleton.GetPosition(foot);
        float b = (builder.WidthFactor + 1) / 2;
        // Ordered from hip to ankle, because the slices below rely on the positions: the first
        // three rings end 0.06 above the knee, and the first one alone covers the hip.
        ReadOnlySpan<CrossSection> rings =
        [
            new(top + new Vector3(0, 0.04f, 0), 0.14f * b, 0.17f * b, Bone.Hips, hip, 0.4f),
            new(top + new Vector3(0, -0.08f, 0), 0.168f * b, 0.18f * b, hip, Bone.Hips, 0.15f),
            new(bend + new Vector3(0, 0.06f, 0), 0.125f * b, 0.135f * b, hip, knee, 0.2f),
            new(bend + new Vector3(0, -0.05f, 0), 0.118f * b, 0.125f * b, hip, knee, 0.8f),
            new(bend + new Vector3(0, -0.16f, -0.008f), 0.115f * b, 0.125f * b, knee),
            new(ankle + new Vector3(0, 0.02f, 0), 0.095f, 0.105f, knee, foot, 0.2f),
        ];
        // Only the left leg can be transparent. Its trouser leg ends above the knee, and returning
        // early leaves out the shoe, since AddLowerLeg brings its own foot.
        if (side < 0 && model.transparentLeg is { } boneColour)
        {
            builder.AddLoft(model.trousers, 6, true, rings[..3]);
            BareBones.AddLowerLeg(builder, boneColour, knee, foot);
            return;
        }
        // The length is only compared with 1, so 0.3 and 0.9 give the same short trousers.
        bool hasBareLegs = model.trouserLength < 1 || model.skirt != null;
        // A skirt covers the hips, so their cross-section is left out.
        builder.AddLoft(hasBareLegs ? model.skin : model.trousers, 6, true, rings[(model.skirt != null ? 1 : 0)..]);
        // Short trousers are a second shell around the bare leg, 0.0125 larger on each side for an
        // average build. The copied rings keep their bones and weights; with different ones, the
        // skin would poke through when the leg bends.
        if (hasBareLegs && model.skirt == null) builder.AddLoft(model.trousers, 6, true, [.. rings[..3].ToArray().Select(r => r with { Width = r.Width + 0.025f, Depth = r.Depth + 0.025f })]);
        AddShoe(builder, foot, ankle, model.shoes);
    }

    /// <summary>
    /// Y and Z replace those of the ankle, so the sole rests at height 0 and only the sideways
    /// position follows the skeleton. The centres move forward towards the sole, which makes the
    /// toes reach further out than the heel.
    /// </summary>
    static void AddShoe(BodyMeshBuilder builder, Bone foot, Vector3 ankle, Colour colour) => builder.AddLoft(colour, 8, true,
        new(ankle with { Y = 0, Z = 0.05f }, 0.1f, 0.27f, foot),
        new(ankle with { Y = 0.04f, Z = 0.045f }, 0.1f, 0.255f, foot),
        new(ankle with { Y = 0.085f, Z = 0.012f }, 0.095f, 0.16f, foot),
        new(ankle with { Y = 0.13f, Z = -0.005f }, 0.09f, 0.1f, foot));
}
