namespace Engine;

/// <summary>Several parts that share an envelope, filters and optional reverb.</summary>
sealed class Group : Part
{
    public List<Part> parts = [];
    /// <summary>Level of the reverb; 0 for none.</summary>
    public float room;
    /// <summary>Seconds in which the reverb fades by 60 dB.</summary>
    public float decay = 1.5f;
    DelayNetwork echoes;

    protected override bool IsStereo => true;

    public override void Tune(float factor)
    {
        foreach (var part in parts) part.Tune(factor);
    }

    public override Part Copy()
    {
        var copy = (Group)base.Copy();
        copy.parts = parts.ConvertAll(p => p.Copy());
        return copy;
    }

    protected override void Begin()
    {
        foreach (var part in parts) part.Rest();
        if (room <= 0) return;
        echoes = new DelayNetwork(rate);
        echoes.Tune(decay);
    }

    protected override void Fill(double time)
    {
        Array.Clear(left);
        Array.Clear(right);
        foreach (var part in parts) part.Add(left, right, time);
        if (echoes == null) return;
        for (int i = 0; i < ControlPeriod; i++)
        {
            var (l, r) = echoes.Next(left[i], right[i]);
            left[i] += l * room;
            right[i] += r * room;
        }
    }
}
