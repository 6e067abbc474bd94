namespace Clv;

/// <summary>Ground on which characters leave footprints. Belongs to the node of the ground's collider.</summary>
public class Footprints : VexelBehavior
{
    const int FieldCount = 8;
    /// <summary>The ground is searched from this height above the foot, and over this distance. In metres.</summary>
    const float SearchHeight = 1, SearchDistance = 10;

    /// <summary>Footprints that exist from the start, one per line: position, forward direction, half the width and half the length.</summary>
    public TextAsset initialFootprints;
    /// <summary>Side of the square blocks that have a mesh each, in metres.</summary>
    public float blockSize = 5;
    /// <summary>When a block is full, new footprints replace the oldest.</summary>
    public int footprintsPerBlock = 256;
    public Vector2 defaultFootprintSize = new(0.05f, 0.1f);
    public List<Material> materials = [];
    public int blockLayer;
    public float time;
    public readonly Dictionary<int, FootprintsBlock> blocks = [];

    protected override void Create()
    {
        Material.Global.Set("_FootprintsTime", time);
        if (initialFootprints == null) return;
        foreach (var words in initialFootprints.Text.Split('\n').Select(line => line.Split(' ')).Where(words => words.Length == FieldCount))
        {
            float[] n = Array.ConvertAll(words, Maths.ToFloat);
            AddFootprint(new Vector3(n[0], n[1], n[2]), new Vector3(n[3], n[4], n[5]), new Vector2(n[6], n[7]));
        }
    }

    protected override void Update()
    {
        time += Clock.Delta;
        Material.Global.Set("_FootprintsTime", time);
    }

    public void AddFootprint(Vector3 position, Vector3 forward, Vector2 size)
    {
        if (!myCollider.Raycast(new Ray(position + Axis.Up * SearchHeight, -Axis.Up), out var hit, SearchDistance)) return;
        int key = (int)MathF.Floor(position.X / blockSize) << 16 | (int)MathF.Floor(position.Z / blockSize) & 0xFFFF;
        if (!blocks.TryGetValue(key, out var block))
        {
            block = blocks[key] = new Node("Block", node) { layer = blockLayer }.Add<FootprintsBlock>();
            block.BuildMesh(footprintsPerBlock, materials);
        }
        block.AddFootprint(forward, hit, size == default ? defaultFootprintSize : size, time);
    }
}
