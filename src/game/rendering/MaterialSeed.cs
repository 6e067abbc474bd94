namespace Clv;

/// <summary>Sets the same seed on all materials at and below its node, so that they look like one object.</summary>
public class MaterialSeed : Behaviour
{
    /// <summary>A negative value selects a random seed.</summary>
    public float seed = -1;

    protected override void Start() => Reseed();

    public void Reseed()
    {
        float value = seed < 0 ? SharedRandom.Value : seed;
        foreach (var renderer in node.GetAllInChildren<Renderer>())
            foreach (var material in renderer.Materials) material.Set("_Seed", value);
    }
}
