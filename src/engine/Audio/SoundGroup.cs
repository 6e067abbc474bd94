namespace Engine;

/// <summary>Sources of one kind, heard through the same filter and at one level.</summary>
public sealed class SoundGroup(string name)
{
    public readonly string name = name;
    public float volume = 1;
    /// <summary>Hz; 22000 is open.</summary>
    public float lowPass = 22000;

    internal readonly Block sum = new();
    internal readonly List<ReverbZone> zones = [];
    readonly Filter filter = new();
    float level = 1;

    /// <summary>Hands on what was gathered, and begins anew.</summary>
    internal void PassOn(Block master)
    {
        foreach (var zone in zones) zone.Answer(sum, sum);
        if (!sum.silent || filter.Rings) filter.LowPass(sum, lowPass, 0.707f);
        master.Add(sum, level, level, volume, volume);
        level = volume;
        sum.Clear();
    }
}
