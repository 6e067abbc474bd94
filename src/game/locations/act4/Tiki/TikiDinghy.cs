namespace Clv;

/// <summary>The moored dinghy, with Ravida aboard.</summary>
public class TikiDinghy : MooredBoat
{
    protected override void Create() => timeOffset = SharedRandom.Range(0f, 100f);
}
