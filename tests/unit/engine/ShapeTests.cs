/*
 * Judges generated meshes by measurement. A table pairs solids with expected volumes for the
 * theory, which walks the triangles once to collect directed edges and add up volume. A second
 * test counts the outline's indices in the mesh's second part.
 */
using Engine.Shapes;

namespace Tests.Engine;

public class ShapeTests : TestStage
{
    /// <summary>
    /// With four sides, a round section is a square whose diagonal is the width: width 2 gives area
    /// 2, so the prism holds 2 * 3 = 6 and the cone a third of that. The box with top 0.5 is a
    /// frustum, 3 / 3 * (8 + 2 + 4) = 14, and leaning keeps its volume.
    /// </summary>
    public static TheoryData<Shape, float> Solids => new()
    {
        { new Box { size = new(2, 3, 4) }, 24 },
        { new Box { size = new(2, 3, 4), top = 0.5f, lean = new(1, 0) }, 14 },
        { new Box { size = new(2, 3, 4), bevel = 0.2f }, 24 - 0.24f - 0.23f },
        { new Prism { sides = 4, size = new(2, 3, 2) }, 6 },
        { new Cone { sides = 4, size = new(2, 3, 2) }, 2 },
        { new Wedge { size = new(2, 3, 4) }, 12 },
        { new Stairs { size = new(1, 2, 2), steps = 2 }, 3 },
        { new Ball { size = new(2, 2, 2), sides = 40 }, 4.15f },
        { new Lathe { profile = [new(0, 0), new(1, 0), new(1, 1), new(0, 2)], sides = 4 }, 2 + 2 / 3f },
        { new Tube { points = [default, new(0, 0, 2), new(0, 0, 5)], width = 2, sides = 4 }, 10 },
        // At its second corner, the tube's direction is opposite to its own "up".
        { new Tube { points = [default, new(2, 2, 0), new(4, 0, 0), new(2, -2, 0)], width = 1, sides = 4 }, 3.5f },
        { new Hull { sections = [new(0, 0, 2, 2), new(1, 5, 2, 2)], sides = 4 }, 2 },
        { new Cutout { corners = [new(0, 0), new(4, 0), new(4, 4), new(2, 1), new(0, 4)], depth = 2 }, 20 },
        { new Slab { corners = [new(0, 0), new(0, 3), new(2, 3), new(2, 0)], height = 0.5f }, 3 },
    };

    /// <summary>Every edge occurs once in each direction, and the volume is positive: there is no hole, and no face points inwards.</summary>
    [Theory, MemberData(nameof(Solids))]
    public void SolidsAreClosedAndFaceOutwards(Shape shape, float volume)
    {
        var mesh = shape.CreateMesh();
        var edges = new HashSet<(Vector3, Vector3)>();
        float measuredVolume = 0;
        var indices = Assert.Single(mesh.Parts).Indices;
        for (int i = 0; i < indices.Count; i += 3)
        {
            var corners = indices.Slice(i, 3).ConvertAll(n => Round(mesh.Positions[n]));
            // Signed volume of the tetrahedron between the triangle and the origin. A triangle
            // with reversed winding subtracts.
            measuredVolume += Vector3.Dot(corners[0], Vector3.Cross(corners[1], corners[2])) / 6;
            for (int c = 0; c < 3; c++) Assert.True(edges.Add((corners[c], corners[(c + 1) % 3])));
        }
        Assert.All(edges, e => Assert.Contains((e.Item2, e.Item1), edges));
        Assert.Equal(volume, measuredVolume, 0.1f);

        // Vertices that share a place but not an index must compare equal. Adding 0f turns
        // negative zero into zero.
        static Vector3 Round(Vector3 p) => new(MathF.Round(p.X, 3) + 0f, MathF.Round(p.Y, 3) + 0f, MathF.Round(p.Z, 3) + 0f);
    }

    [Theory]
    [InlineData(6, 18)]
    [InlineData(30, 60)]
    public void OnlySharpEdgesAreDrawn(int sides, int edges)
    {
        var mesh = new Prism { sides = sides }.CreateMesh(new ShapeStyle { outline = Colour.White });
        // An edge takes two indices. Six sides give two rims and the uprights, 3 * 6 = 18; with 30
        // sides the uprights are too blunt, which leaves 2 * 30 = 60.
        Assert.Equal(edges * 2, mesh.Parts[1].Indices.Count);
    }
}
