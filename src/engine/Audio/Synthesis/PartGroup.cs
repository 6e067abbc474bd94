/*
 * Mixes its child parts into one stereo block per control period and lays a common reverb over the
 * sum. Begin resets the children and builds the echo network that Fill feeds, so it has to run
 * before Fill.
 */
namespace Engine;

/// <summary>Several parts that share an envelope, filters and optional reverb.</summary>
sealed class PartGroup : Part
{
    public List<Part> Parts = [];
    /// <summary>Level of the reverb; 0 for none.</summary>
    public float ReverbLevel;
    /// <summary>Seconds in which the reverb fades by 60 dB.</summary>
    public float ReverbDecay = 1.5f;
    DelayNetwork echoes;

    protected override bool IsStereo => true;

    public override void Transpose(float factor)
    {
        foreach (var part in Parts) part.Transpose(factor);
    }

    public override Part Copy()
    {
        var copy = (PartGroup)base.Copy();
        // The copy needs children of its own, because Transpose changes parts in place and would
        // otherwise retune both groups.
        copy.Parts = Parts.ConvertAll(p => p.Copy());
        return copy;
    }

    protected override void Begin()
    {
        foreach (var part in Parts) part.Reset();
        if (ReverbLevel <= 0) return;
        // A new network at each start carries over no echoes from the last playing.
        echoes = new DelayNetwork(Rate);
        echoes.Configure(ReverbDecay);
    }

    protected override void Fill(double time)
    {
        Array.Clear(left);
        Array.Clear(right);
        foreach (var part in Parts) part.Add(left, right, time);
        if (echoes == null) return;
        for (int i = 0; i < ControlPeriod; i++)
        {
            var (l, r) = echoes.Process(left[i], right[i]);
            left[i] += l * ReverbLevel;
            right[i] += r * ReverbLevel;
        }
    }
}
