namespace Clv;

/// <summary>No two of them rock together.</summary>
public class DockyardFloat : Afloat
{
    protected override void Create() => offset = Chance.Range(0, MathF.Tau);
}
