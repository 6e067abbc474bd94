namespace Clv;

/// <summary>Starts each float at a random phase, so that they don't rock in sync.</summary>
public class DockyardFloat : FloatingObject
{
    protected override void Create() => offset = SharedRandom.Range(0, MathF.Tau);
}
