/*
 * Turns the settings of hair, beards, clothes and accessories into geometry on a character's body
 * mesh. A class derived from BodyAttachment overrides Build, which adds lofts, boxes and patches
 * to the shared BodyMeshBuilder and ties them to bones. Positions are metres in the standing pose
 * of Skeleton, with y up and z forward, so heights here must agree with the bone heights there.
 * Pieces on the head have fixed sizes, while coats, skirts and bags on the back or shoulder also
 * scale with the builder's WidthFactor. Coats and skirts pass their rings through LapCloth, which
 * prepares long hems for sitting.
 */
using System.Numerics;

namespace Engine.Characters;

public enum HairStyle { Short, Bob, Long, Bun, Bald }

public sealed class Hair : BodyAttachment
{
    public HairStyle cut;

    internal override void Build(BodyMeshBuilder builder, CharacterModel wearer)
    {
        // Bald still draws hair: a low band from 1.57 to 1.655 m, set towards the back of the
        // head. The return keeps the cap below from covering the crown.
        if (cut == HairStyle.Bald)
        {
            builder.AddLoft(colour, 8, true,
                new(new(0, 1.57f, -0.03f), 0.135f, 0.11f, Bone.Head),
                new(new(0, 1.61f, -0.036f), 0.162f, 0.126f, Bone.Head),
                new(new(0, 1.655f, -0.046f), 0.15f, 0.11f, Bone.Head));
            return;
        }
        builder.AddLoft(colour, 8, false,
            new(new(0, 1.6f, -0.045f), 0.16f, 0.13f, Bone.Head),
            new(new(0, 1.665f, -0.02f), 0.19f, 0.2f, Bone.Head),
            new(new(0, 1.725f, -0.012f), 0.175f, 0.195f, Bone.Head),
            new(new(0, 1.77f, -0.015f), 0.09f, 0.1f, Bone.Head));
        // Zero stands for no hanging hair, which is the case for Short and Bun.
        float endHeight = cut switch { HairStyle.Bob => 1.5f, HairStyle.Long => 1.3f, _ => 0 };
        // The upper rings follow the head, but the lowest one hangs from the neck. For Long, at
        // 1.3 m, it follows the chest by 0.8, so that the ends stay near the back when the head
        // turns.
        if (endHeight > 0) builder.AddLoft(colour, 8, false,
            new(new(0, endHeight, -0.075f), 0.17f, 0.07f, Bone.Neck, Bone.Chest, cut == HairStyle.Long ? 0.8f : 0),
            new(new(0, 1.54f, -0.055f), 0.205f, 0.13f, Bone.Head),
            new(new(0, 1.68f, -0.035f), 0.19f, 0.17f, Bone.Head));
        if (cut == HairStyle.Bun) builder.AddLoft(colour, 6, true,
            new(new(0, 1.66f, -0.13f), 0.05f, 0.05f, Bone.Head),
            new(new(0, 1.7f, -0.135f), 0.11f, 0.11f, Bone.Head),
            new(new(0, 1.755f, -0.13f), 0.06f, 0.06f, Bone.Head));
    }
}

public sealed class Beard : BodyAttachment
{
    /// <summary>From 0, stubble on the chin, to 1, down to the chest.</summary>
    public float length = 0.3f;

    /// <summary>
    /// Length moves just the lowest ring, from 1.51 m at 0 down to 1.35 m at 1. The range is not
    /// enforced here.
    /// </summary>
    internal override void Build(BodyMeshBuilder builder, CharacterModel wearer) => builder.AddLoft(colour, 6, true,
        new(new(0, 1.51f - length * 0.16f, 0.062f), 0.05f, 0.045f, Bone.Head),
        new(new(0, 1.535f, 0.044f), 0.125f, 0.125f, Bone.Head),
        new(new(0, 1.575f, 0.02f), 0.158f, 0.175f, Bone.Head));
}

public enum HatKind { Cap, Brim, Beanie, Hard }

public sealed class Hat : BodyAttachment
{
    public HatKind kind;
    public Colour? band;

    internal override void Build(BodyMeshBuilder builder, CharacterModel wearer)
    {
        float top = kind is HatKind.Brim ? 1.83f : 1.79f;
        // The crown has to stay larger than the cap in Hair.Build, which measures 0.19 by 0.2 at
        // 1.665 m and ends at 1.77 m; otherwise hair would poke through.
        builder.AddLoft(colour, 8, false,
            new(new(0, 1.665f, -0.008f), 0.2f, 0.22f, Bone.Head),
            new(new(0, 1.74f, -0.008f), kind == HatKind.Brim ? 0.185f : 0.195f, 0.205f, Bone.Head),
            new(new(0, top, -0.01f), kind == HatKind.Brim ? 0.145f : 0.1f, kind == HatKind.Brim ? 0.165f : 0.11f, Bone.Head));
        if (kind == HatKind.Brim) builder.AddLoft(colour, 8, false,
            new(new(0, 1.668f, 0), 0.36f, 0.38f, Bone.Head),
            new(new(0, 1.685f, 0), 0.35f, 0.37f, Bone.Head));
        // The peak is a thin slab whose centre lies 8 to 9 cm forward, so that it juts out in
        // front of the crown.
        if (kind is HatKind.Cap or HatKind.Hard) builder.AddLoft(colour.Dimmed(0.8f), 6, true,
            new(new(0, 1.672f, 0.09f), 0.17f, 0.17f, Bone.Head),
            new(new(0, 1.688f, 0.08f), 0.17f, 0.17f, Bone.Head));
        // Slightly wider than the crown at the same height, so that the ribbon lies on top of it.
        // Without a band colour, none is drawn.
        if (band is { } ribbon) builder.AddLoft(ribbon, 8, false,
            new(new(0, 1.688f, -0.008f), 0.206f, 0.226f, Bone.Head),
            new(new(0, 1.715f, -0.008f), 0.203f, 0.222f, Bone.Head));
    }
}

/// <summary>Worn over the shirt; open in front unless <see cref="closed"/> is set.</summary>
public sealed class Coat : BodyAttachment
{
    /// <summary>From 0, a jacket that ends at the hip, to 1, down to the feet.</summary>
    public float length = 0.2f;
    public bool closed;
    /// <summary>Extra width of the hem, in metres. Longer coats get more of it.</summary>
    public float flare = 0.1f;
    public Colour? collar;

    internal override void Build(BodyMeshBuilder builder, CharacterModel wearer)
    {
        // The hem is at 0.86 m for length 0 and at 0.14 m for length 1.
        float widthFactor = builder.WidthFactor, hem = 0.86f - length * 0.72f;
        Body.AddTrunk(builder, colour, colour, 0.035f);
        foreach (int side in (ReadOnlySpan<int>)[-1, 1]) Body.AddArm(builder, side, colour, 0.022f);
        // Rings must run from the hem upwards, because AddKneeSection takes the first as the hem.
        // It inserts a ring at 0.44 m if the hem is lower, here from a length of about 0.58. At
        // length 1, the hem is at 0.14 and the next ring at 0.535, so the new one lies at a
        // fraction of 0.76 between them, with a LegWeight of about 0.52.
        builder.AddLoft(colour, 8, true, LapCloth.AddKneeSection(
            new CrossSection(new(0, hem, -0.005f), 0.385f * widthFactor + flare * (0.3f + length), 0.28f * widthFactor + flare * (0.3f + length), Bone.Hips) { LegWeight = 0.75f },
            new CrossSection(new(0, (hem + 0.93f) / 2, 0), 0.385f * widthFactor + flare * 0.4f, 0.275f * widthFactor + flare * 0.4f, Bone.Hips) { LegWeight = 0.45f },
            new CrossSection(new(0, 0.93f, 0), 0.385f * widthFactor, 0.27f * widthFactor, Bone.Hips) { LegWeight = 0.1f },
            new CrossSection(new(0, 1.06f, 0), 0.31f * widthFactor, 0.235f * widthFactor, Bone.Torso)));
        // An open coat has no gap in its mesh: a strip in the shirt's colour is laid over its
        // front. The 0.035 must match the value given to AddTrunk, so that the strip fits the
        // coat's surface.
        if (!closed) builder.AddFrontStrip(wearer.shirt, 0.11f, 0.02f, Body.GetChestSections(widthFactor, 0.035f)[1..5]);
        if (collar is { } edge) builder.AddLoft(edge, 8, true,
            new(new(0, 1.435f, -0.01f), 0.2f, 0.18f, Bone.Chest),
            new(new(0, 1.505f, -0.015f), 0.15f, 0.15f, Bone.Chest, Bone.Neck, 0.5f));
    }
}

public sealed class Skirt : BodyAttachment
{
    /// <summary>From 0 at the hip to 1 at the feet.</summary>
    public float length = 0.5f;
    public float flare = 0.2f;

    internal override void Build(BodyMeshBuilder builder, CharacterModel wearer)
    {
        // The hem is at 0.88 m for length 0, 0.5 m for the default and 0.12 m for length 1.
        float widthFactor = builder.WidthFactor, hem = 0.88f - length * 0.76f;
        // Flare counts fully at the hem, by half at the middle ring and not at all from 0.95 m up,
        // so the hip keeps its fit. The waist follows hips and torso equally, to bend with both.
        builder.AddLoft(colour, 8, true, LapCloth.AddKneeSection(
            new CrossSection(new(0, hem, 0), 0.34f * widthFactor + flare, 0.26f * widthFactor + flare, Bone.Hips) { LegWeight = 0.7f },
            new CrossSection(new(0, (hem + 0.95f) / 2, 0), 0.34f * widthFactor + flare * 0.5f, 0.25f * widthFactor + flare * 0.5f, Bone.Hips) { LegWeight = 0.4f },
            new CrossSection(new(0, 0.95f, 0), 0.345f * widthFactor, 0.245f * widthFactor, Bone.Hips) { LegWeight = 0.1f },
            new CrossSection(new(0, 1.05f, 0), 0.285f * widthFactor, 0.205f * widthFactor, Bone.Hips, Bone.Torso, 0.5f)));
    }
}

public enum BagKind { Shoulder, Back, Hand }

public sealed class Bag : BodyAttachment
{
    public BagKind kind;

    internal override void Build(BodyMeshBuilder builder, CharacterModel wearer)
    {
        float b = builder.WidthFactor;
        switch (kind)
        {
            case BagKind.Back:
                // The distance behind the spine grows with the body's width, which keeps the bag
                // outside a broad back.
                builder.AddBox(colour, Bone.Chest, new(0, 1.24f, -0.13f * b - 0.09f), new(0.28f, 0.38f, 0.14f), 0.85f);
                break;
            case BagKind.Hand:
                builder.AddBox(colour, Bone.HandR, Skeleton.GetPosition(Bone.HandR) + new Vector3(0.01f, -0.27f, 0.01f), new(0.09f, 0.24f, 0.36f));
                break;
            default:
                builder.AddBox(colour, Bone.Hips, new(0.2f * b + 0.04f, 0.9f, 0), new(0.09f, 0.2f, 0.27f));
                // The strap runs from the left shoulder across the chest to the right hip. Its
                // lower end, at about 1 m, meets the top of the bag; move both together.
                builder.AddPatch(colour.Dimmed(0.8f), Bone.Chest, new(-0.13f, 1.44f, 0.08f), new(-0.1f, 1.445f, 0.085f), new(0.19f * b, 1.0f, 0.13f * b + 0.03f), new(0.15f * b, 0.99f, 0.135f * b + 0.03f));
                break;
        }
    }
}

public sealed class Headphones : BodyAttachment
{
    internal override void Build(BodyMeshBuilder builder, CharacterModel wearer)
    {
        // The band lies over the hair, from ear to ear.
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            builder.AddBox(colour, Bone.Head, new(0.104f * side, 1.632f, 0.005f), new(0.034f, 0.075f, 0.07f), 0.8f);
            builder.AddPatch(colour.Dimmed(0.8f), Bone.Head, new(0.1f * side, 1.66f, -0.012f), new(0.1f * side, 1.66f, 0.018f), new(0.07f * side, 1.765f, 0.018f), new(0.07f * side, 1.765f, -0.012f));
        }
        // Reaches 7.5 cm to both sides, just past the upper ends of the side bands at 7 cm, which
        // closes the band. Its underside at 1.775 m clears the hair's top at 1.77 m.
        builder.AddBox(colour.Dimmed(0.8f), Bone.Head, new(0, 1.785f, 0.003f), new(0.15f, 0.02f, 0.032f), 0.8f);
    }
}
