namespace Engine;

/// <summary>Sound sources that share a volume, a low-pass filter and reverb zones.</summary>
public sealed class SoundGroup(string name)
{
    public readonly string Name = name;
    public float Volume = 1;
    /// <summary>Cutoff in Hz. 22000 lets everything audible pass.</summary>
    public float LowPass = 22000;

    internal readonly Block sum = new();
    internal readonly List<ReverbZone> zones = [];
    readonly Filter filter = new();
    float lastVolume = 1;

    /// <summary>Applies reverb, filter and volume, adds the result to <paramref name="master"/> and empties the group for the next block.</summary>
    internal void MixInto(Block master)
    {
        foreach (var zone in zones) zone.AddReverb(sum, sum);
        if (!sum.IsSilent || filter.IsRinging) filter.ApplyLowPass(sum, LowPass, 0.707f);
        master.Add(sum, lastVolume, lastVolume, Volume, Volume);
        lastVolume = Volume;
        sum.Clear();
    }
}
