namespace Clv;

/// <summary>The dinghy in which one has come. Somebody has stayed in it.</summary>
public class TikiDinghy : MooredBoat
{
    protected override void Create() => timeOffset = SharedRandom.Range(0f, 100f);
}
