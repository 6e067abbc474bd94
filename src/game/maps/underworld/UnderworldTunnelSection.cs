namespace Clv;

/// <summary>A section of the ring: wire rings, and a line for the road. Its shader bends it to the current course of the road.</summary>
public class UnderworldTunnelSection : VexelBehavior
{
    static readonly Colour wire = new(0.2f, 0.2f, 0.2f, 0.2f);

    public UnderworldTunnel parent;
    public int sections = 16, sectionIndex, segments = 32, segmentVertices = 64;
    public float tunnelRadius = 1, circleRadius = 10;
    /// <summary>Renderer of the mesh.</summary>
    public Renderer meshFilter;

    protected override void Create()
    {
        meshFilter = Get<Renderer>();
        BuildMesh();
    }

    void OnTriggerEnter(Collider other)
    {
        if (other.node.tag == "Player") parent.OnSectionVisited(sectionIndex);
    }

    public void BuildMesh()
    {
        var mesh = new Mesh { Name = name };
        var lines = mesh.AddPart(Primitive.Lines).Indices;
        for (int k = 0; k < segments; k++)
        {
            int first = k * segmentVertices;
            for (int j = 0; j < segmentVertices; j++)
            {
                var (sin, cos) = MathF.SinCos(MathF.Tau * j / segmentVertices);
                AddVertex(k, (float)j / segmentVertices, new Vector2(sin, -cos), wire);
                lines.Add(first + j);
                lines.Add(first + (j + 1) % segmentVertices);
            }
        }
        int road = segments * segmentVertices;
        for (int k = 0; k <= segments; k++) AddVertex(k, 0, -Vector2.UnitY, Colour.White);
        for (int k = 0; k < segments; k++) lines.AddRange([road + k, road + k + 1]);
        mesh.MarkChanged();
        // The bounds have to contain every course that the road can take.
        mesh.Bounds = new Bounds(mesh.Bounds.Centre, mesh.Bounds.Size + new Vector3(2 * (UnderworldTunnel.MaxRoadOffset + tunnelRadius)));
        meshFilter.mesh = mesh;

        // The position on the tunnel's wall is relative to the centre of the tunnel: x outwards, y upwards.
        void AddVertex(int ring, float ringFraction, Vector2 side, Colour colour)
        {
            float roadFraction = (sectionIndex + (float)ring / segments) / sections;
            var outwards = UnderworldTunnel.GetDirection(roadFraction * 360);
            mesh.Positions.Add(outwards * (circleRadius + tunnelRadius * side.X) + Axis.Up * tunnelRadius * side.Y);
            // The road's line faces upwards.
            mesh.Normals.Add(colour == wire ? outwards * side.X + Axis.Up * side.Y : Axis.Up);
            mesh.Uv.Add(new Vector4(ringFraction, roadFraction, 0, 0));
            mesh.Colours.Add(colour);
        }
    }

    protected override void Update()
    {
        var material = meshFilter.material;
        material.Set("_Sections", sections);
        material.Set("_SectionIndex", sectionIndex);
        material.Set("_TunnelRadius", tunnelRadius);
        material.Set("_CircleRadius", circleRadius);
        material.Set("_SamplesU", GetNeighbouringSamples(parent.samplesU));
        material.Set("_SamplesV", GetNeighbouringSamples(parent.samplesV));
        material.Set("_SamplesW", GetNeighbouringSamples(parent.samplesW));
        var bounds = meshFilter.mesh.Bounds;
        meshFilter.mesh.Bounds = new Bounds(bounds.Centre with { Y = parent.averageDepth }, bounds.Size);
    }

    Vector4 GetNeighbouringSamples(Noise1 noise) => new(noise.Sample(sectionIndex - 1), noise.Sample(sectionIndex), noise.Sample(sectionIndex + 1), noise.Sample(sectionIndex + 2));
}
