using System.Numerics;

namespace Engine.Characters;

/// <summary>A cross-section of a limb or garment, and the bones that move it.</summary>
readonly record struct CrossSection(Vector3 Centre, float Width, float Depth, Bone Bone, Bone OtherBone = default, float OtherWeight = 0)
{
    /// <summary>How much each side follows the thigh below it, 0 to 1, and in front more than behind. For skirts and coat tails.</summary>
    public float LegWeight { get; init; }
}

/// <summary>Builds the mesh of a body and its clothes around the bones of the skeleton.</summary>
sealed class BodyMeshBuilder(float widthFactor)
{
    readonly List<SkinVertex> vertices = [];
    readonly List<Colour> colours = [];
    readonly List<int> outlinedTriangles = [], plainTriangles = [];

    /// <summary>Relative width of the body; 1 is average.</summary>
    public float WidthFactor { get; } = widthFactor;

    /// <summary>Whether faces that are added from now on get no outline.</summary>
    public bool SkipOutline { get; set; }
    List<int> CurrentTriangles => SkipOutline ? plainTriangles : outlinedTriangles;

    /// <summary>Connects cross-sections from the first to the last, and closes both ends. With <paramref name="faceForward"/>, a face points forward, otherwise a corner does.</summary>
    public void AddLoft(Colour colour, int sides, bool faceForward, params ReadOnlySpan<CrossSection> rings)
    {
        int first = vertices.Count;
        foreach (var ring in rings)
            for (int i = 0; i < sides; i++)
            {
                float angle = (i + (faceForward ? 0.5f : 0)) / sides * MathF.Tau;
                var position = ring.Centre + new Vector3(MathF.Sin(angle) * ring.Width / 2, 0, MathF.Cos(angle) * ring.Depth / 2);
                AddVertex(colour, ring.LegWeight > 0
                    ? new SkinVertex(position, (int)Bone.Hips, (int)(position.X < 0 ? Bone.HipL : Bone.HipR), MathF.Min(1, ring.LegWeight * (position.Z > 0 ? 1.35f : 0.65f))) { KneeBone = ring.LegWeight < 0.3f ? 0 : (int)(position.X < 0 ? Bone.KneeL : Bone.KneeR) }
                    : new SkinVertex(position, (int)ring.Bone, (int)ring.OtherBone, ring.OtherWeight));
            }
        for (int row = 1; row < rings.Length; row++)
            for (int i = 0; i < sides; i++)
            {
                int a = first + (row - 1) * sides + i, b = first + (row - 1) * sides + (i + 1) % sides;
                AddQuad(a, b, b + sides, a + sides);
            }
        AddCap(first, sides);
        AddCap(first + (rings.Length - 1) * sides, sides);
    }

    void AddCap(int first, int sides)
    {
        for (int i = 2; i < sides; i++) CurrentTriangles.AddRange([first, first + i - 1, first + i]);
    }

    /// <summary>Adds a strip to the front of a shape that was built from the same cross-sections: the opening of a coat.</summary>
    public void AddFrontStrip(Colour colour, float topWidth, float bottomWidth, params ReadOnlySpan<CrossSection> rings)
    {
        int first = vertices.Count;
        for (int row = 0; row < rings.Length; row++)
        {
            var ring = rings[row];
            float halfWidth = float.Lerp(bottomWidth, topWidth, row / (rings.Length - 1f)) / 2;
            // Just in front of the flat face between the two foremost vertices.
            float front = ring.Centre.Z + ring.Depth / 2 * MathF.Cos(MathF.PI / 8) + 0.004f;
            foreach (int side in (ReadOnlySpan<int>)[-1, 1])
                AddVertex(colour, new SkinVertex(new Vector3(halfWidth * side, ring.Centre.Y, front), (int)ring.Bone, (int)ring.OtherBone, ring.OtherWeight));
            if (row > 0) AddQuad(first + row * 2 - 2, first + row * 2, first + row * 2 + 1, first + row * 2 - 1);
        }
    }

    /// <summary>Adds a flat band between four corners, such as a strap.</summary>
    public void AddPatch(Colour colour, Bone bone, Vector3 a, Vector3 b, Vector3 c, Vector3 d)
    {
        int first = vertices.Count;
        foreach (var position in (ReadOnlySpan<Vector3>)[a, b, c, d]) AddVertex(colour, new SkinVertex(position, (int)bone));
        AddQuad(first, first + 1, first + 2, first + 3);
    }

    // Cross-sections measure the distance between opposite corners, which is 1.414 times as long as a side.
    public void AddBox(Colour colour, Bone bone, Vector3 centre, Vector3 size, float topScale = 1) => AddLoft(colour, 4, true,
        new CrossSection(centre - new Vector3(0, size.Y / 2, 0), size.X * 1.414f, size.Z * 1.414f, bone),
        new CrossSection(centre + new Vector3(0, size.Y / 2, 0), size.X * 1.414f * topScale, size.Z * 1.414f * topScale, bone));

    void AddVertex(Colour colour, SkinVertex vertex)
    {
        vertices.Add(vertex);
        colours.Add(colour);
    }

    void AddQuad(int a, int b, int c, int d) => CurrentTriangles.AddRange([a, b, c, a, c, d]);

    public Mesh Finish() => SkinWeights.CreateMesh([.. vertices], colours, [.. outlinedTriangles, .. plainTriangles], outlinedTriangles.Count / 3);
}
