namespace Clv;

/// <summary>The dinghy in which one has come. Somebody has stayed in it.</summary>
public class TikiDinghy : MooredBoat
{
    protected override void Create() => timeOffset = Chance.Range(0f, 100f);
}
