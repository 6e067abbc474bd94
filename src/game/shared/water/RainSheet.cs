namespace Clv;

/// <summary>A box of short lines, such as raindrops.</summary>
public class RainSheet : VexelBehavior
{
    public int particleCount;
    /// <summary>From the centre of the box to its sides.</summary>
    public Vector3 particleExtents;
    /// <summary>From a drop's head to its tail.</summary>
    public Vector3 particleVector;
    public Colour headColor = Colour.White, tailColor = Colour.White;
    public Renderer meshFilter;

    protected override void Start()
    {
        meshFilter = node.GetOrAdd<Renderer>();
        if (meshFilter.SharedMaterials.Count == 0) meshFilter.SetSharedMaterials(Resources.Find<Material>("Line"));
        meshFilter.mesh = new Mesh { Name = "RainSheet" };
        GenerateParticles();
    }

    public void GenerateParticles()
    {
        var mesh = meshFilter.mesh;
        mesh.Clear();
        for (int i = 0; i < particleCount; i++)
        {
            // Keep the order of the random values: the rain would look different otherwise.
            float x = GetRandomOffset(particleExtents.X), y = GetRandomOffset(particleExtents.Y), z = GetRandomOffset(particleExtents.Z);
            var head = new Vector3(x, y, z);
            AddVertex(mesh, head, headColor);
            AddVertex(mesh, head + particleVector, tailColor);
        }
        mesh.AddPart(Primitive.Lines, Enumerable.Range(0, 2 * particleCount));
        mesh.MarkChanged();
    }

    static float GetRandomOffset(float extent) => SharedRandom.Range(-extent, extent);

    static void AddVertex(Mesh mesh, Vector3 position, Colour colour)
    {
        mesh.Positions.Add(position);
        mesh.Colours.Add(colour);
        mesh.Normals.Add(-Axis.Forward);
        mesh.Uv.Add(default);
    }
}
