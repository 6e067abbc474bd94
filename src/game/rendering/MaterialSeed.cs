namespace Clv;

/// <summary>Gives everything below it one seed, so that it looks like one thing.</summary>
public class MaterialSeed : Behaviour
{
    /// <summary>Below 0 chance decides.</summary>
    public float seed = -1;

    protected override void Start() => Reseed();

    public void Reseed()
    {
        float value = seed < 0 ? SharedRandom.Value : seed;
        foreach (var renderer in node.GetAllInChildren<Renderer>())
            foreach (var material in renderer.Materials) material.Set("_Seed", value);
    }
}
