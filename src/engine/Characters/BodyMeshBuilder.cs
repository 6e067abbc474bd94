using System.Numerics;

namespace Engine.Characters;

/// <summary>A cross-section of a limb or garment, and the bones that move it.</summary>
readonly record struct CrossSection(Vector3 Center, float Width, float Depth, Bone Bone, Bone Other = default, float Share = 0)
{
    /// <summary>How much each side follows the thigh below it, 0 to 1, and in front more than behind. For skirts and coat tails.</summary>
    public float Legs { get; init; }
    /// <summary>Moves the foremost vertex forward, in metres: for noses, caps and toes.</summary>
    public float Nose { get; init; }
}

/// <summary>Builds the mesh of a body and its clothes around the bones of the skeleton.</summary>
sealed class BodyMeshBuilder(float build)
{
    readonly List<SkinVertex> corners = [];
    readonly List<Colour> colours = [];
    readonly List<int> triangles = [], plain = [];

    /// <summary>Relative width of the body; 1 is average.</summary>
    public float Build { get; } = build;

    /// <summary>Faces that are added from now on get no outline.</summary>
    public bool Plain { get; set; }
    List<int> Faces => Plain ? plain : triangles;

    /// <summary>Connects cross-sections from the first to the last, and closes both ends. With <paramref name="flat"/>, a face points forward, otherwise a corner does.</summary>
    public void Wrap(Colour colour, int sides, bool flat, params ReadOnlySpan<CrossSection> rings)
    {
        int first = corners.Count;
        foreach (var ring in rings)
            for (int i = 0; i < sides; i++)
            {
                float angle = (i + (flat ? 0.5f : 0)) / sides * MathF.Tau;
                var place = ring.Center + new Vector3(MathF.Sin(angle) * ring.Width / 2, 0, MathF.Cos(angle) * ring.Depth / 2);
                if (i == 0) place.Z += ring.Nose;
                Corner(colour, ring.Legs > 0
                    ? new SkinVertex(place, (int)Bone.Hips, (int)(place.X < 0 ? Bone.HipL : Bone.HipR), MathF.Min(1, ring.Legs * (place.Z > 0 ? 1.35f : 0.65f))) { Knee = ring.Legs < 0.3f ? 0 : (int)(place.X < 0 ? Bone.KneeL : Bone.KneeR) }
                    : new SkinVertex(place, (int)ring.Bone, (int)ring.Other, ring.Share));
            }
        for (int row = 1; row < rings.Length; row++)
            for (int i = 0; i < sides; i++)
            {
                int a = first + (row - 1) * sides + i, b = first + (row - 1) * sides + (i + 1) % sides;
                Face(a, b, b + sides, a + sides);
            }
        Close(first, sides);
        Close(first + (rings.Length - 1) * sides, sides);
    }

    void Close(int first, int sides)
    {
        for (int i = 2; i < sides; i++) Faces.AddRange([first, first + i - 1, first + i]);
    }

    /// <summary>Adds a strip to the front of a shape that was built from the same cross-sections: the opening of a coat.</summary>
    public void Front(Colour colour, float top, float bottom, params ReadOnlySpan<CrossSection> rings)
    {
        int first = corners.Count;
        for (int row = 0; row < rings.Length; row++)
        {
            var ring = rings[row];
            float half = float.Lerp(bottom, top, row / (rings.Length - 1f)) / 2;
            // Just in front of the flat face between the two foremost vertices.
            float front = ring.Center.Z + ring.Depth / 2 * MathF.Cos(MathF.PI / 8) + 0.004f;
            foreach (int side in (ReadOnlySpan<int>)[-1, 1])
                Corner(colour, new SkinVertex(new Vector3(half * side, ring.Center.Y, front), (int)ring.Bone, (int)ring.Other, ring.Share));
            if (row > 0) Face(first + row * 2 - 2, first + row * 2, first + row * 2 + 1, first + row * 2 - 1);
        }
    }

    /// <summary>Adds a flat band between four corners, such as a strap.</summary>
    public void Patch(Colour colour, Bone bone, Vector3 a, Vector3 b, Vector3 c, Vector3 d)
    {
        int first = corners.Count;
        foreach (var place in (ReadOnlySpan<Vector3>)[a, b, c, d]) Corner(colour, new SkinVertex(place, (int)bone));
        Face(first, first + 1, first + 2, first + 3);
    }

    public void Box(Colour colour, Bone bone, Vector3 center, Vector3 size, float top = 1) => Wrap(colour, 4, true,
        new CrossSection(center - new Vector3(0, size.Y / 2, 0), size.X * 1.414f, size.Z * 1.414f, bone),
        new CrossSection(center + new Vector3(0, size.Y / 2, 0), size.X * 1.414f * top, size.Z * 1.414f * top, bone));

    void Corner(Colour colour, SkinVertex corner)
    {
        corners.Add(corner);
        colours.Add(colour);
    }

    void Face(int a, int b, int c, int d) => Faces.AddRange([a, b, c, a, c, d]);

    public Mesh Finish() => SkinWeights.Finish([.. corners], colours, [.. triangles, .. plain], triangles.Count / 3);
}
