namespace Clv;

/// <summary>Terrain of the road map, in terraces with contour lines. It is level along roads and rivers.</summary>
public class OverworldTerrain : VexelBehavior
{
    /// <summary>Side of a cell, in metres on the map.</summary>
    const float Cell = 0.4f;
    /// <summary>Cells along one side of a mesh.</summary>
    const int TileCells = 25;

    /// <summary>For each hill, its position (x to the right, y forwards), its radius, and its height in terraces.</summary>
    public Vector4[] hills = [];
    public Vector2 size = new(100, 60);
    public float step = 0.2f;
    public Colour low = Colour.Black, high = Colour.White, line = Colour.White;
    /// <summary>Every fifth contour line has this colour, which helps to count them.</summary>
    public Colour fifthLine = Colour.White;

    /// <summary>The last terrain, and the hash code of what it was built from. They save time when the player returns to the same map.</summary>
    static readonly List<Mesh> tiles = [];
    static int madeOf;

    float[,] heights;
    int wide, deep, steps;

    protected override void Create()
    {
        var courses = Stage.All<OverworldCourse>().SelectMany(c => c.Line.Select(p => (p, c.level))).ToList();
        int plan = Plan(courses);
        if (plan != madeOf) Make(courses);
        madeOf = plan;
        foreach (var tile in tiles)
        {
            var picture = new Node("Land", node).Add<Renderer>();
            picture.mesh = tile;
            picture.SetSharedMaterials(Resources.Find<Material>("Solid"), Resources.Find<Material>("Line"));
        }
    }

    int Plan(List<(Vector2, float)> courses)
    {
        var plan = new HashCode();
        foreach (var hill in hills) plan.Add(hill);
        foreach (var course in courses) plan.Add(course);
        plan.Add((size, step, low, high, line, fifthLine));
        return plan.ToHashCode();
    }

    void Make(List<(Vector2, float)> courses)
    {
        tiles.Clear();
        wide = (int)(size.X / Cell);
        deep = (int)(size.Y / Cell);
        Measure(courses);
        for (int x = 0; x < wide; x += TileCells)
            for (int z = 0; z < deep; z += TileCells) MakeTile(x, z, Math.Min(x + TileCells, wide), Math.Min(z + TileCells, deep));
    }

    // ---- heights

    void Measure(List<(Vector2, float)> courses)
    {
        heights = new float[wide + 1, deep + 1];
        float most = 0;
        for (int x = 0; x <= wide; x++)
            for (int z = 0; z <= deep; z++) most = MathF.Max(most, heights[x, z] = Height(Place(x, z), courses));
        steps = (int)most;
    }

    Vector2 Place(float x, float z) => new Vector2(x, z) * Cell - size / 2;

    float Height(Vector2 p, List<(Vector2 point, float level)> courses)
    {
        // Distort the positions, so that the hills are not perfectly round.
        var bent = p + new Vector2(
            0.8f * MathF.Sin(0.7f * p.Y + 1.3f) + 0.4f * MathF.Sin(1.9f * p.Y + 0.5f * p.X),
            0.8f * MathF.Sin(0.6f * p.X + 0.2f) + 0.4f * MathF.Sin(1.7f * p.X - 0.6f * p.Y));
        float height = 0;
        foreach (var hill in hills)
        {
            float near = 1 - Vector2.Distance(bent, new Vector2(hill.X, hill.Y)) / hill.Z;
            if (near > 0) height += hill.W * near * near * (3 - 2 * near);
        }
        if (height < 1) return height;
        float free = 1;
        foreach (var (point, level) in courses)
        {
            float away = (Vector2.Distance(p, point) - level) / (2 * level);
            if (away < free) free = away;
        }
        return height * Math.Clamp(free, 0, 1);
    }

    // ---- meshes

    void MakeTile(int fromX, int fromZ, int toX, int toZ)
    {
        var mesh = new Mesh();
        var faces = mesh.AddPart(Primitive.Triangles);
        var lines = mesh.AddPart(Primitive.Lines);
        for (int level = 1; level <= steps; level++)
            for (int z = fromZ; z < toZ; z++)
            {
                int run = fromX;
                for (int x = fromX; x < toX; x++)
                {
                    float lowest = Lowest(x, z, out float highest);
                    // Cells that are completely on this terrace are joined to a strip. Those below the next terrace are hidden, and left out.
                    if (lowest >= level && lowest < level + 1) continue;
                    Floor(mesh, faces, level, run, x, z);
                    run = x + 1;
                    if (lowest < level && highest >= level) Edge(mesh, faces, lines, level, x, z);
                }
                Floor(mesh, faces, level, run, toX, z);
            }
        if (mesh.positions.Count == 0) return;
        mesh.RecalculateBounds();
        tiles.Add(mesh);
    }

    float Lowest(int x, int z, out float highest)
    {
        float a = heights[x, z], b = heights[x + 1, z], c = heights[x + 1, z + 1], d = heights[x, z + 1];
        highest = MathF.Max(MathF.Max(a, b), MathF.Max(c, d));
        return MathF.Min(MathF.Min(a, b), MathF.Min(c, d));
    }

    void Floor(Mesh mesh, Mesh.Part faces, int level, int from, int to, int z)
    {
        if (from < to) Face(mesh, faces, level, Axis.Up, [At(from, z, level), At(from, z + 1, level), At(to, z + 1, level), At(to, z, level)]);
    }

    Vector3 At(float x, float z, float level)
    {
        var p = Place(x, z);
        return new Vector3(p.X, level * step, p.Y);
    }

    /// <summary>Adds a cell that is crossed by the edge of a terrace: the rest of its floor, the wall below, and the contour line.</summary>
    void Edge(Mesh mesh, Mesh.Part faces, Mesh.Part lines, int level, int x, int z)
    {
        ReadOnlySpan<(int x, int z)> around = [(x, z), (x, z + 1), (x + 1, z + 1), (x + 1, z)];
        var floor = new List<Vector3>(6);
        var rim = new List<Vector3>(4);
        for (int i = 0; i < 4; i++)
        {
            var (a, b) = (around[i], around[(i + 1) % 4]);
            float here = heights[a.x, a.z], next = heights[b.x, b.z];
            if (here >= level) floor.Add(At(a.x, a.z, level));
            if (here >= level == next >= level) continue;
            float share = (level - here) / (next - here);
            var crossing = At(a.x + (b.x - a.x) * share, a.z + (b.z - a.z) * share, level);
            floor.Add(crossing);
            rim.Add(crossing);
        }
        Face(mesh, faces, level, Axis.Up, [.. floor]);
        for (int i = 0; i + 1 < rim.Count; i += 2)
        {
            Vector3 a = rim[i], b = rim[i + 1], down = Axis.Up * step;
            Face(mesh, faces, level, Vector3.Cross(a - b, down).Normalized(), [a - down, a, b, b - down]);
            lines.indices.AddRange([mesh.positions.Count, mesh.positions.Count + 1]);
            Add(mesh, a, default, level % 5 == 0 ? fifthLine : line);
            Add(mesh, b, default, level % 5 == 0 ? fifthLine : line);
        }
    }

    void Face(Mesh mesh, Mesh.Part faces, int level, Vector3 normal, Vector3[] corners)
    {
        int first = mesh.positions.Count;
        var colour = Colour.Mix(low, high, level / (float)steps);
        foreach (var corner in corners) Add(mesh, corner, normal, colour);
        for (int i = 2; i < corners.Length; i++) faces.indices.AddRange([first, first + i - 1, first + i]);
    }

    static void Add(Mesh mesh, Vector3 place, Vector3 normal, Colour colour)
    {
        mesh.positions.Add(place);
        mesh.normals.Add(normal);
        mesh.colours.Add(colour);
    }
}
