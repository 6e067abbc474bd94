/*
 * Animates a catch and keeps the hook's attachment on it. Create prepares the clips, the noise and
 * the size lookup. RestaurantCatchOfTheDay then sets the color and size of the chosen catch and
 * calls Configure, which needs that lookup. From then on, Update fades the writhing in and out
 * with the noise.
 */
namespace Clv;

/// <summary>A catch on the hook. It writhes from time to time.</summary>
public class RestaurantCatch : VexelBehavior
{
    public enum Species { Fish, Eel, Squid }
    public enum Color { White, Grey, Black, Gold, Red, Blue }
    public enum Size { Small, Medium, Large }

    public class SizeDef
    {
        public string name = "";
        public Vector3 scale = Vector3.One;
        public float writheSpeed = 1;
    }

    public Species species;
    /// <summary>The node to which the line is attached.</summary>
    public Node attachment;
    public float writheSpeed = 1;
    /// <summary>Fraction of the noise's samples without movement, and the speed at which the movement changes.</summary>
    public float stillness = 0.25f, stillnessSpeed = 1;
    public SizeDef[] sizes = [];

    public Color color;
    public Size size;
    public readonly Dictionary<string, SizeDef> sizeLookup = [];
    protected readonly Noise1 noise = new(64);
    ClipState idle, writhe;

    protected override void Create()
    {
        SetUpClips();
        // Zeroed samples make the pauses: at a stillness of 0.25, about 16 of the 64 samples
        // become 0, and the writhe clip loses its weight around them.
        for (int i = 0; i < noise.size; i++)
            if (SharedRandom.Value < stillness) noise.samples[i] = 0;
        foreach (var size in sizes) sizeLookup.Add(size.name, size);
    }

    /// <summary>
    /// RestaurantCatchOfTheDay deactivates the catches and reactivates one, so the clips are set up
    /// again here.
    /// </summary>
    protected override void OnEnabled() => SetUpClips();

    void SetUpClips()
    {
        (idle, writhe) = (myAnimation["Idle"], myAnimation["Writhe"]);
        (idle.Layer, writhe.Layer) = (1, 2);
        idle.Weight = writhe.Weight = 1;
        idle.Enabled = writhe.Enabled = true;
    }

    public void Configure()
    {
        // A size without an entry in sizes leaves the scale and the writhe speed as they are.
        if (!sizeLookup.TryGetValue(size.ToString(), out var found)) return;
        node.LocalScale = found.scale;
        writheSpeed = found.writheSpeed;
    }

    protected override void Update()
    {
        writhe.NormalizedSpeed = writheSpeed;
        writhe.Weight = noise.Cubic(Clock.Time * stillnessSpeed);
    }

    protected override void LateUpdate() => RestaurantHook.main.attachment.Position = attachment.Position;
}
