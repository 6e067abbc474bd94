namespace Clv;

/// <summary>No two of them rock together.</summary>
public class DockyardFloat : FloatingObject
{
    protected override void Create() => offset = SharedRandom.Range(0, MathF.Tau);
}
