namespace Clv;

/// <summary>Terrain of the road map, in terraces with contour lines. It is level along roads and rivers.</summary>
public class OverworldTerrain : VexelBehavior
{
    /// <summary>Side of a cell, in metres on the map.</summary>
    const float CellSize = 0.4f;
    /// <summary>Cells along one side of a mesh.</summary>
    const int TileCells = 25;

    /// <summary>For each hill, its position (x to the right, y forwards), its radius, and its height in terraces.</summary>
    public Vector4[] hills = [];
    public Vector2 size = new(100, 60);
    /// <summary>Height of a terrace.</summary>
    public float terraceHeight = 0.2f;
    public Colour lowColour = Colour.Black, highColour = Colour.White, lineColour = Colour.White;
    /// <summary>Every fifth contour line has this colour, which helps to count them.</summary>
    public Colour fifthLineColour = Colour.White;

    /// <summary>The last terrain, and the hash code of its input. Both save time when the player returns to the same map.</summary>
    static readonly List<Mesh> tiles = [];
    static int inputHash;

    float[,] heights;
    int columns, rows, terraceCount;

    protected override void Create()
    {
        var courses = Stage.FindAll<OverworldCourse>().SelectMany(c => c.Line.Select(p => (p, c.levelWidth))).ToList();
        int hash = GetInputHash(courses);
        if (hash != inputHash) BuildTiles(courses);
        inputHash = hash;
        foreach (var tile in tiles)
        {
            var renderer = new Node("Land", node).Add<Renderer>();
            renderer.mesh = tile;
            renderer.SetSharedMaterials(Resources.Find<Material>("Solid"), Resources.Find<Material>("Line"));
        }
    }

    int GetInputHash(List<(Vector2, float)> courses)
    {
        var hash = new HashCode();
        foreach (var hill in hills) hash.Add(hill);
        foreach (var course in courses) hash.Add(course);
        hash.Add((size, terraceHeight, lowColour, highColour, lineColour, fifthLineColour));
        return hash.ToHashCode();
    }

    void BuildTiles(List<(Vector2, float)> courses)
    {
        tiles.Clear();
        columns = (int)(size.X / CellSize);
        rows = (int)(size.Y / CellSize);
        CalculateHeights(courses);
        for (int x = 0; x < columns; x += TileCells)
            for (int z = 0; z < rows; z += TileCells) BuildTile(x, z, Math.Min(x + TileCells, columns), Math.Min(z + TileCells, rows));
    }

    // ---- heights

    void CalculateHeights(List<(Vector2, float)> courses)
    {
        heights = new float[columns + 1, rows + 1];
        float maxHeight = 0;
        for (int x = 0; x <= columns; x++)
            for (int z = 0; z <= rows; z++) maxHeight = MathF.Max(maxHeight, heights[x, z] = GetHeight(GetPosition(x, z), courses));
        terraceCount = (int)maxHeight;
    }

    Vector2 GetPosition(float x, float z) => new Vector2(x, z) * CellSize - size / 2;

    float GetHeight(Vector2 p, List<(Vector2 point, float levelWidth)> courses)
    {
        // Distort the positions, so that the hills are not perfectly round.
        var distorted = p + new Vector2(
            0.8f * MathF.Sin(0.7f * p.Y + 1.3f) + 0.4f * MathF.Sin(1.9f * p.Y + 0.5f * p.X),
            0.8f * MathF.Sin(0.6f * p.X + 0.2f) + 0.4f * MathF.Sin(1.7f * p.X - 0.6f * p.Y));
        float height = 0;
        foreach (var hill in hills)
        {
            float proximity = 1 - Vector2.Distance(distorted, new Vector2(hill.X, hill.Y)) / hill.Z;
            if (proximity > 0) height += hill.W * proximity * proximity * (3 - 2 * proximity);
        }
        if (height < 1) return height;
        float heightFactor = 1;
        foreach (var (point, levelWidth) in courses)
        {
            float factor = (Vector2.Distance(p, point) - levelWidth) / (2 * levelWidth);
            if (factor < heightFactor) heightFactor = factor;
        }
        return height * Math.Clamp(heightFactor, 0, 1);
    }

    // ---- meshes

    void BuildTile(int fromX, int fromZ, int toX, int toZ)
    {
        var mesh = new Mesh();
        var faces = mesh.AddPart(Primitive.Triangles);
        var lines = mesh.AddPart(Primitive.Lines);
        for (int level = 1; level <= terraceCount; level++)
            for (int z = fromZ; z < toZ; z++)
            {
                int stripStart = fromX;
                for (int x = fromX; x < toX; x++)
                {
                    float lowest = GetHeightRange(x, z, out float highest);
                    // Cells that are completely on this terrace are joined to a strip. Those below the next terrace are hidden, and left out.
                    if (lowest >= level && lowest < level + 1) continue;
                    AddFloor(mesh, faces, level, stripStart, x, z);
                    stripStart = x + 1;
                    if (lowest < level && highest >= level) AddEdge(mesh, faces, lines, level, x, z);
                }
                AddFloor(mesh, faces, level, stripStart, toX, z);
            }
        if (mesh.Positions.Count == 0) return;
        mesh.RecalculateBounds();
        tiles.Add(mesh);
    }

    float GetHeightRange(int x, int z, out float highest)
    {
        float a = heights[x, z], b = heights[x + 1, z], c = heights[x + 1, z + 1], d = heights[x, z + 1];
        highest = MathF.Max(MathF.Max(a, b), MathF.Max(c, d));
        return MathF.Min(MathF.Min(a, b), MathF.Min(c, d));
    }

    void AddFloor(Mesh mesh, Mesh.Part faces, int level, int fromX, int toX, int z)
    {
        if (fromX < toX) AddFace(mesh, faces, level, Axis.Up, [GetVertex(fromX, z, level), GetVertex(fromX, z + 1, level), GetVertex(toX, z + 1, level), GetVertex(toX, z, level)]);
    }

    Vector3 GetVertex(float x, float z, float level)
    {
        var p = GetPosition(x, z);
        return new Vector3(p.X, level * terraceHeight, p.Y);
    }

    /// <summary>Adds a cell that is crossed by the edge of a terrace: the rest of its floor, the wall below, and the contour line.</summary>
    void AddEdge(Mesh mesh, Mesh.Part faces, Mesh.Part lines, int level, int x, int z)
    {
        ReadOnlySpan<(int x, int z)> corners = [(x, z), (x, z + 1), (x + 1, z + 1), (x + 1, z)];
        var floorCorners = new List<Vector3>(6);
        var contour = new List<Vector3>(4);
        for (int i = 0; i < 4; i++)
        {
            var (a, b) = (corners[i], corners[(i + 1) % 4]);
            float height = heights[a.x, a.z], nextHeight = heights[b.x, b.z];
            if (height >= level) floorCorners.Add(GetVertex(a.x, a.z, level));
            if (height >= level == nextHeight >= level) continue;
            float fraction = (level - height) / (nextHeight - height);
            var crossing = GetVertex(a.x + (b.x - a.x) * fraction, a.z + (b.z - a.z) * fraction, level);
            floorCorners.Add(crossing);
            contour.Add(crossing);
        }
        AddFace(mesh, faces, level, Axis.Up, [.. floorCorners]);
        for (int i = 0; i + 1 < contour.Count; i += 2)
        {
            Vector3 a = contour[i], b = contour[i + 1], down = Axis.Up * terraceHeight;
            AddFace(mesh, faces, level, Vector3.Cross(a - b, down).Normalized(), [a - down, a, b, b - down]);
            lines.Indices.AddRange([mesh.Positions.Count, mesh.Positions.Count + 1]);
            AddVertex(mesh, a, default, level % 5 == 0 ? fifthLineColour : lineColour);
            AddVertex(mesh, b, default, level % 5 == 0 ? fifthLineColour : lineColour);
        }
    }

    void AddFace(Mesh mesh, Mesh.Part faces, int level, Vector3 normal, Vector3[] corners)
    {
        int first = mesh.Positions.Count;
        var colour = Colour.Mix(lowColour, highColour, level / (float)terraceCount);
        foreach (var corner in corners) AddVertex(mesh, corner, normal, colour);
        for (int i = 2; i < corners.Length; i++) faces.Indices.AddRange([first, first + i - 1, first + i]);
    }

    static void AddVertex(Mesh mesh, Vector3 position, Vector3 normal, Colour colour)
    {
        mesh.Positions.Add(position);
        mesh.Normals.Add(normal);
        mesh.Colours.Add(colour);
    }
}
