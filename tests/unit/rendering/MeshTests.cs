/*
 * Checks the meshes made from line text, from JSON, by a particle system and from a texture. The
 * parsers are called directly, while the particle and texture meshes are read from the renderer on
 * the same node.
 */
using Clv;

namespace Tests.Rendering;

public class MeshTests : TestStage
{
    /// <summary>
    /// Two points of three numbers each, followed by two colours of four numbers each.
    /// </summary>
    const string Line = "0 0 0 1 2 3\n1 1 1 1 0 0 0 1\n0 0 1 1\n0 1";

    // The sixth line, if there is one, holds second colours.
    [Theory]
    [InlineData("", 0)]
    [InlineData("\n0 1 0 0 1 0", 0)]
    [InlineData("\n0 1 0 0 1 0\n1 0 0 1 0 0 0 0", 2)]
    public void LineDrawingIsParsedFromText(string moreLines, int secondColours)
    {
        var mesh = new Mesh();
        LineData.Parse(Line + moreLines, mesh);
        Assert.Equal([Vector3.Zero, new Vector3(1, 2, 3)], mesh.Positions);
        Assert.Equal((Primitive.Lines, 2), (mesh.Parts.Single().Primitive, mesh.Parts[0].Indices.Count));
        Assert.Equal((2, 2, secondColours), (mesh.Colours.Count, mesh.Normals.Count, mesh.Uv2.Count));
        // Two channels share one float, each scaled to 0 to 4095. Red 1 and green 0 give 4095 *
        // 4096 + 0, blue 0 and alpha 1 give 0 * 4096 + 4095.
        if (secondColours > 0) Assert.Equal((4095f * 4096, 4095f), (mesh.Uv2[0].X, mesh.Uv2[0].Y));
    }

    /// <summary>
    /// Vertices are checked before topology, as "{}" lacks both. Record.Exception returns null when
    /// nothing is thrown.
    /// </summary>
    [Theory]
    [InlineData("{}", "vertices undefined")]
    [InlineData("""{ "vertices": [0, 0, 0] }""", "topology undefined")]
    [InlineData("""{ "vertices": [0, 0, 0], "topology": [{ "primitive": "points", "indices": [0] }] }""", null)]
    public void MissingMeshDataIsReported(string json, string expectedError) =>
        Assert.Equal(expectedError, Record.Exception(() => MeshData.Load(json).Generate())?.Message);

    [Fact]
    public void ParticlesMoveAndFadeOut()
    {
        var node = new Node("Sparks");
        var renderer = node.Add<Renderer>();
        var sparks = (LineParticleSystem)node.Add(new LineParticleSystem
        {
            particleCount = 3, baseVelocity = new Vector3(0, 0, 10), particleLength = 1, color = Colour.White, endColor = Colour.Clear,
        });
        sparks.Emit();
        Stage.Play(0.5f);
        var spark = sparks.particles[0];
        // A speed of 10 for half a second gives about 5.
        Assert.InRange(spark.position.Z, 4.5f, 5.5f);
        Assert.InRange(spark.startPoint.Z - spark.endPoint.Z, 1.1f, 1.3f);
        Assert.InRange(renderer.mesh.Colours[0].A, 0.4f, 0.6f);
        // Alpha was near one half after 0.5 seconds, so 1.1 seconds in total is past the end of
        // the fade and the renderer is switched off.
        Stage.Play(0.6f);
        Assert.False(renderer.enabled);
    }

    [Fact]
    public void TextureMeshSizeFollowsPixelSize()
    {
        var node = new Node("Picture");
        var renderer = (Renderer)node.Add(new Renderer { material = new Material() });
        node.Add(new TextureMesh { texture = new Texture { Width = 32, Height = 16 } });
        // A tenth of a unit per pixel turns 32 by 16 into 3.2 by 1.6.
        Assert.Equal(new Vector3(3.2f, 1.6f, 0), renderer.mesh.Positions[2]);
    }
}
