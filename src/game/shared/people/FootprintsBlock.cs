/*
 * Keeps a fixed number of quads in one mesh and uses them as a ring buffer. BuildMesh allocates
 * the vertices and must run before AddFootprint, which overwrites the four at vertCursor and then
 * wraps the cursor. Materials that have the ring offset also receive the data to tell how old a
 * footprint is.
 */
namespace Clv;

/// <summary>The footprints in one square block of ground. When it is full, new footprints replace the oldest.</summary>
public class FootprintsBlock : VexelBehavior
{
    const int VerticesPerPrint = 4;
    const string RingOffset = "_Offset";

    public int footprintsPerBlock;
    public Mesh mesh;
    public Renderer meshRenderer;
    /// <summary>Index of the next vertex to write.</summary>
    public int vertCursor;
    /// <summary>Whether a material needs the age and the centre of each footprint.</summary>
    public bool complex;
    bool isEmpty = true;

    protected override void Create() => meshRenderer = node.Add<Renderer>();

    public void BuildMesh(int footprintsPerBlock, List<Material> materials)
    {
        this.footprintsPerBlock = footprintsPerBlock;
        int count = VerticesPerPrint * footprintsPerBlock;
        mesh = new Mesh();
        // All corners start at the same point, so a quad that has not been written covers no area.
        mesh.Positions.AddRange(new Vector3[count]);
        mesh.Normals.AddRange(new Vector3[count]);
        // The integer division gives the four corners of a quad the same X: with 256 footprints,
        // vertices 4 to 7 get 1/256.
        mesh.Uv.AddRange(Enumerable.Range(0, count).Select(i => new Vector4(i / VerticesPerPrint / (float)footprintsPerBlock, 0, 0, 0)));
        mesh.AddPart(Primitive.Quads, Enumerable.Range(0, count));
        meshRenderer.mesh = mesh;
        meshRenderer.SetSharedMaterials([.. materials]);
        complex = materials.Exists(material => material.Has(RingOffset));
    }

    public void AddFootprint(Vector3 forward, RayHit hit, Vector2 size, float time)
    {
        var localPosition = node.PointToLocal(hit.Point);
        // The first footprint replaces the bounds, which would otherwise take in a place without
        // footprints.
        mesh.Bounds = isEmpty ? new Bounds(localPosition, default) : mesh.Bounds.Including(new Bounds(localPosition, default));
        isEmpty = false;
        var direction = GeometryUtils.Orthogonal(forward, hit.Normal);
        // Needs the direction in world space, like the normal, so the direction is converted to
        // local space only afterwards.
        var side = node.DirectionToLocal(Vector3.Cross(direction, hit.Normal));
        direction = node.DirectionToLocal(direction);

        // Toe, right, heel, left. Each normal points towards the centre.
        WriteVertex(localPosition + direction * size.Y, -direction, time);
        WriteVertex(localPosition - side * size.X, side, time);
        WriteVertex(localPosition - direction * size.Y, direction, time);
        WriteVertex(localPosition + side * size.X, -side, time);
        // Set before the cursor wraps, so the offset runs from 1/256 to 1 with 256 footprints, one
        // step past the X of the newest.
        if (complex)
            foreach (var material in meshRenderer.Materials) material.Set(RingOffset, vertCursor / VerticesPerPrint / (float)footprintsPerBlock);
        vertCursor %= VerticesPerPrint * footprintsPerBlock;
        mesh.MarkChanged(false);
    }

    void WriteVertex(Vector3 localPosition, Vector3 towardsCentre, float time)
    {
        mesh.Positions[vertCursor] = localPosition;
        if (complex)
        {
            mesh.Normals[vertCursor] = towardsCentre;
            // Only Y changes, because X holds the footprint's place in the ring.
            mesh.Uv[vertCursor] = mesh.Uv[vertCursor] with { Y = time };
        }
        vertCursor++;
    }
}
